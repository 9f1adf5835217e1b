import { ref, shallowRef } from 'vue'
import { withModules, type BusinessData, type FinanceOrder, type FinanceResource } from '@/api/finance/orders'
import { toast } from '@/shell/notice'
import { businessData, isBeforeLoan } from '../order'

type Modules = FinanceOrder['basicModule']

/** What a tab asks of the screen around it. */
interface Host {
  offline: boolean
  /** Opened from the recorder: the page must not be left, since that would end a running recording. */
  overRecorder?: boolean
  call: (number: string) => void
  showPictures: (pictures: FinanceResource[], at: number) => void
}

/** An order as the tabs of the online and the offline detail read it. */
export interface OrderView extends Host {
  order: FinanceOrder
  info: Modules['basicInfo']
  place: Modules['appointmentInfo']
  loan: Modules['financeInfo']
  car: Modules['carInfo']
  business: BusinessData
  beforeLoan: boolean
}

/** Without an order the tabs show bare labels. The phone keeps after-loan visits only. */
export function orderView(given: FinanceOrder | undefined, host: Host): OrderView {
  const order = given ?? withModules({})
  const { basicInfo: info, appointmentInfo: place, financeInfo: loan, carInfo: car } = order.basicModule
  const beforeLoan = !host.offline && isBeforeLoan(order)
  return { ...host, order, info, place, loan, car, business: businessData(order), beforeLoan }
}

/** The one picture viewer of a detail. */
export function usePictures() {
  const pictures = shallowRef<FinanceResource[]>([])
  const shownAt = ref<number>()
  function showPictures(list: FinanceResource[], at: number) {
    if (!list.length) return toast('没有可预览的参考图片')
    pictures.value = list
    shownAt.value = at
  }
  return { pictures, shownAt, showPictures }
}
