import { $api } from '@/shell/http'
import type { OrderRecord } from './orderRecord'

export { getOrderById, readOrder } from './firstRequests'

export const updateOrder = (order: OrderRecord) => $api.post<unknown>('InstallOrder/UpdateOrder', order)

/** Who gets the order, and what was completed or changed with it. */
export type DispatchRequest = Pick<
  OrderRecord,
  'workOrderInfo' | 'workCarInfo' | 'workServiceInfo' | 'operatingInfo'
>

export const distributeOrder = (request: DispatchRequest) =>
  $api.post<unknown>('Order/DistributeOrder', request)
