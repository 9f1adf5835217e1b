import { useRouter } from 'vue-router'
import { dropScreen } from '@/shell/screen/screenState'
import { appStore } from '../store'
import { creationStore, form } from './store'

/** Whether the settlement unit buys goods of the mall, and not products of a cooperation. */
export const buysFromMall = () => form.workOrderInfo.custCoopType === 1

export const dropInsuranceChoice = () =>
  creationStore.setAddOrderInfo({ insuranceType: null, insuranceName: null })

export function dropSubjects() {
  creationStore.setAddOrderInfo({ goodsSource: null, workGoodsInfo: [] })
  dropInsuranceChoice()
}

/** The form has been sent or given up; should the page live on, its next opening starts afresh. */
export function endForm() {
  creationStore.clearAddOrderInfo()
  appStore.clearTempCarInfo()
  dropScreen('addOrder')
}

/** Opens a screen over the form, which then returns to where it stood. */
export function useOpener(name: 'addServiceObject' | 'vehicleSelection') {
  const router = useRouter()
  return () => {
    creationStore.setAddOrderInfo({ currentPosition: window.scrollY })
    void router.push({ name })
  }
}
