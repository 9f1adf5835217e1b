import type { DispatchRequest } from '@/api/install/orders'
import type { Operator } from '@/api/operators'
import type { OrderRecord } from '@/api/install/orderRecord'

/** An order that has all the parts which a dispatch or an acceptance sends. */
export type TakenOrder = OrderRecord & {
  [Part in keyof DispatchRequest]-?: NonNullable<DispatchRequest[Part]>
}

export const takenOrder = (record: OrderRecord): TakenOrder => ({
  ...record,
  workCarInfo: record.workCarInfo ?? {},
  workServiceInfo: record.workServiceInfo ?? {},
  operatingInfo: record.operatingInfo ?? {},
})

export function giveTo(order: TakenOrder, { id, loginName, name }: Operator): void {
  const { id: WorkOrderId, appCode: AppCode } = order.workOrderInfo
  order.operatingInfo = { WorkOrderId, AppCode, OperId: id, OperCode: loginName, OperName: name }
}
