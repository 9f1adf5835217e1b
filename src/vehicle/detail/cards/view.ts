import type { VehicleOrderInfo } from '@/api/vehicle/orders'
import { WorkStatus } from '@/api/workStatus'
import type { InfoRow } from '@/components/cards/infoRow'
import { spaced } from '@/shell/display'
import { isExtraOrder, mortgageOf } from '../../order'
import type { Panels } from '../usePanels'

/** An order as the cards read it: a part that the record lacks is an empty object. */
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
    /** Somebody has accepted the order, and it wasn't closed. */
    taken: status >= WorkStatus.inProgress && status !== WorkStatus.closed,
  }
}

export type OrderView = ReturnType<typeof orderView>
export type ErrandView = OrderView & { panels: Panels }
export type Row = InfoRow<OrderView>
export type ErrandRow = InfoRow<ErrandView>

type Text = string | null | undefined

export const withUnit = (amount: number | Text, unit: string) => (amount ? `${amount}${unit}` : '')

/** Shows the rows only where the condition holds; their own conditions still count. */
export const onlyIf = <View>(holds: (view: View) => unknown, ...rows: InfoRow<View>[]): InfoRow<View>[] =>
  rows.map((row) => ({ ...row, when: (view) => holds(view) && (row.when ?? row.value)(view) }))

export const unlessExtra = (...rows: ErrandRow[]) => onlyIf<ErrandView>(({ extra }) => !extra, ...rows)

/** A row with a person's name and telephone number, which a tap calls. */
export const contact = (label: string, of: (view: OrderView) => [name: Text, number: Text]): Row => ({
  label,
  value: (view) => spaced(...of(view)),
  when: (view) => of(view)[0],
  dial: (view) => of(view)[1],
})
