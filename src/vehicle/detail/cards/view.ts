import type { VehicleOrderInfo } from '@/api/vehicle/orders'
import { WorkStatus } from '@/api/workStatus'
import type { InfoRow } from '@/components/cards/infoRow'
import { spaced } from '@/shell/display'
import { isExtraOrder, mortgageOf } from '../../order'
import type { Panels } from '../usePanels'

/** An order as its cards read it: every part is there, if empty. */
export function orderView(order: VehicleOrderInfo) {
  const status = order.orderInfo?.workStatus ?? 0
  return {
    order,
    info: order.orderInfo ?? {},
    car: order.carInfo ?? {},
    service: order.serviceInfo ?? {},
    result: order.workOrderRecordInfo ?? {},
    documents: order.fileReceiveReturnInfo ?? {},
    pay: order.payInfo ?? {},
    policy: order.policyInfo ?? {},
    mortgage: mortgageOf(order),
    extra: isExtraOrder(order),
    closed: status === WorkStatus.closed,
    /** Somebody works on it, or has done so to the end. */
    taken: status >= WorkStatus.inProgress && status !== WorkStatus.closed,
  }
}

export type OrderView = ReturnType<typeof orderView>
export type ErrandView = OrderView & { panels: Panels }
export type Row = InfoRow<OrderView>
export type ErrandRow = InfoRow<ErrandView>

type Text = string | null | undefined

export const withUnit = (amount: number | Text, unit: string) => (amount ? `${amount}${unit}` : '')

/** These rows show only where the condition holds, and there as they would anyway. */
export const onlyIf = <View>(holds: (view: View) => unknown, ...rows: InfoRow<View>[]): InfoRow<View>[] =>
  rows.map((row) => ({ ...row, when: (view) => holds(view) && (row.when ?? row.value)(view) }))

export const unlessExtra = (...rows: ErrandRow[]) => onlyIf<ErrandView>(({ extra }) => !extra, ...rows)

/** A person with a number to call. */
export const contact = (label: string, of: (view: OrderView) => [name: Text, number: Text]): Row => ({
  label,
  value: (view) => spaced(...of(view)),
  when: (view) => of(view)[0],
  dial: (view) => of(view)[1],
})
