import { preloadable } from '@/shell/http/preloadable'
import { $api } from '@/shell/http'
import type { OrderRecord } from './orderRecord'

type Reader = (id: string) => Promise<OrderRecord | null>

const byOrderId =
  (path: string): Reader =>
  (orderId) =>
    $api.get(path, { orderId })

const byId =
  (path: string): Reader =>
  (id) =>
    $api.get(path, { id })

/** An order as far as it is the same for all types. */
export const getOrderById = byId('Order/GetOrderById')

const partnerOrder = byId('MultipleOrder/GetMultipleOrderById')

const readers: Record<string, Reader | undefined> = {
  [config.ORDERTYPECODE_INSTALL]: byOrderId('InstallOrder/GetOrderInfoById'),
  [config.ORDERTYPECODE_OVERHAUL]: byOrderId('OverhaulOrder/GetOrderInfo'),
  [config.ORDERTYPECODE_DISMANTLE]: byOrderId('DismantleOrder/GetOrderInfo'),
  [config.ORDERTYPECODE_REPLACEMENT]: byOrderId('SwitchOrder/GetOrderInfo'),
  [config.ORDERTYPECODE_FILM]: getOrderById,
  [config.ORDERTYPECODE_DETECT]: byOrderId('CheckCarOrder/GetOrderCheckDetail'),
  [config.ORDERTYPECODE_MULTIPLE]: partnerOrder,
  [config.ORDERTYPECODE_NONSELFINSTALL]: partnerOrder,
  [config.ORDERTYPECODE_NONSELFOVERHAUL]: partnerOrder,
  [config.ORDERTYPECODE_NONSELFDISMANTLE]: partnerOrder,
  [config.ORDERTYPECODE_NONSELFREPLACEMENT]: partnerOrder,
}

/** The order as its own business reads it; nothing for a type that has no reader. */
export const readOrder = preloadable(
  async (orderType: string, id: string): Promise<OrderRecord | null> =>
    (await readers[orderType]?.(id)) ?? null,
)

export const updateOrder = (order: OrderRecord) => $api.post<unknown>('InstallOrder/UpdateOrder', order)

/** Who gets the order, and what was completed or changed with it. */
export type DispatchRequest = Pick<
  OrderRecord,
  'workOrderInfo' | 'workCarInfo' | 'workServiceInfo' | 'operatingInfo'
>

export const distributeOrder = (request: DispatchRequest) =>
  $api.post<unknown>('Order/DistributeOrder', request)
