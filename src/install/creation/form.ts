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

/** Empties the form after it was sent or given up, in case the page stays open and the form is opened again. */
export function endForm() {
  creationStore.clearAddOrderInfo()
  appStore.clearTempCarInfo()
  dropScreen('addOrder')
}

/** Gives a function that opens a screen over the form and notes the scroll position to return to. */
export function useOpener(name: 'addServiceObject' | 'vehicleSelection') {
  const router = useRouter()
  return () => {
    creationStore.setAddOrderInfo({ currentPosition: window.scrollY })
    void router.push({ name })
  }
}
