import type { Report } from '@/api/general/feedback'
import type { GeneralOrder } from '@/api/general/orders'
import { placeFields } from '@/components/fields/region'
import { addressText, minuteOrBlank } from '@/shell/display'
import type { Check } from '@/shell/screen/checks'

type Order = Partial<GeneralOrder>
type Visit = Pick<
  Report,
  'proCode' | 'proName' | 'cityCode' | 'cityName' | 'areaCode' | 'areaName' | 'address' | 'appointTime'
>

/** When and where the order wants its visit. */
export const visitOf = (order: Order): Visit => ({
  ...placeFields(order),
  address: order.address,
  appointTime: order.requiredTime,
})

/** A visit as text, for comparison: only to the minute, since the picker and the servers write times differently. */
const told = (visit: Visit) => `${addressText(visit)}\n${minuteOrBlank(visit.appointTime)}`

export const rescheduleChecks = (order: () => Order, visit: Visit): Check[] => [
  {
    fails: () => !visit.proCode || !visit.proName || !visit.cityCode || !visit.cityName,
    text: '请选择改约地点并精确到市级。',
  },
  { fails: () => !visit.address, text: '请输入详细地址' },
  { fails: () => told(visit) === told(visitOf(order())), text: '请修改：改约时间或者改约地址' },
]

/** In another district somebody else does the work: an order that was accepted must then be dispatched again. */
export const needsNewDispatch = (order: Order, visit: Visit) =>
  order.workStatus === 6 && (order.areaCode ?? '') !== (visit.areaCode ?? '')
