// What this line's screens ask first. Every page loads this file before the framework: keep it small.
import { $api } from '@/shell/http'
import { preloadable } from '@/shell/http/preloadable'
import type { Opening } from '@/shell/router/opening'
import { getFeedback, getOrderStatus } from '../firstRequests'
import type { OrderRecord } from './orderRecord'

type Reader = (id: string) => Promise<OrderRecord | null>

/**
 * The servers may leave out any part of an order, even its head with the id. Only a record without any part counts as
 * no order.
 */
function completed(record: OrderRecord | null, id: string): OrderRecord | null {
  if (!(record instanceof Object && Object.values(record).some(Boolean))) return null
  const { workOrderInfo } = record
  return { ...record, workOrderInfo: { ...workOrderInfo, id: workOrderInfo?.id ?? id } }
}

const byOrderId =
  (path: string): Reader =>
  async (orderId) =>
    completed(await $api.get<OrderRecord | null>(path, { orderId }), orderId)

const byId =
  (path: string): Reader =>
  async (id) =>
    completed(await $api.get<OrderRecord | null>(path, { id }), id)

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
export const readOrder = preloadable(async (orderType: string, id: string): Promise<OrderRecord | null> => {
  const reader = readers[orderType]
  const order = await reader?.(id)
  if (!order) return null
  // The partners' orders are read alike, whatever their type.
  if (reader !== partnerOrder) order.workOrderInfo.orderType ??= orderType
  return order
})

/** In the same sequence as the detail: the order is requested only when its status has come. */
export async function preloadDetail({ id, query }: Opening) {
  const status = getOrderStatus.ahead(id)
  void getFeedback.ahead(id)
  await status
  await readOrder.ahead(query.orderType ?? '', id)
}
