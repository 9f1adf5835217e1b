// What this line's screens ask first. Every page loads this file before the framework: keep it small.
import { $api } from '@/shell/http'
import { preloadable } from '@/shell/http/preloadable'
import type { Opening } from '@/shell/router/opening'
import { getFeedback, getOrderStatus } from '../firstRequests'
import type { OrderRecord } from './orderRecord'

type Reader = (id: string) => Promise<OrderRecord | null>

/** A record without `workOrderInfo` counts as no order. */
const usable = (record: OrderRecord | null) => (record?.workOrderInfo ? record : null)

const byOrderId =
  (path: string): Reader =>
  (orderId) =>
    $api.get<OrderRecord | null>(path, { orderId }).then(usable)

const byId =
  (path: string): Reader =>
  (id) =>
    $api.get<OrderRecord | null>(path, { id }).then(usable)

/** The part of an order that is the same for all types. */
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

/** The whole order, read from the path of its type; null for a type that has none. */
export const readOrder = preloadable(
  async (orderType: string, id: string): Promise<OrderRecord | null> =>
    (await readers[orderType]?.(id)) ?? null,
)

/** In the same sequence as the detail: the order is requested only when its status has come. */
export async function preloadDetail({ id, query }: Opening) {
  const status = getOrderStatus.ahead(id)
  void getFeedback.ahead(id)
  await status
  await readOrder.ahead(query.orderType ?? '', id)
}
