import { $api } from '@/shell/http'
import type { OrderRecord } from './orderRecord'

export { getOrderById, readOrder } from './firstRequests'

export const updateOrder = (order: OrderRecord) => $api.post<unknown>('InstallOrder/UpdateOrder', order)

/** Who gets the order, with the parts of it that the form completes or changes. */
export type DispatchRequest = Pick<
  OrderRecord,
  'workOrderInfo' | 'workCarInfo' | 'workServiceInfo' | 'operatingInfo'
>

export const distributeOrder = (request: DispatchRequest) =>
  $api.post<unknown>('Order/DistributeOrder', request)
