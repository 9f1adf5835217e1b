import { getOrderStatus } from './api/appointments'
import { readOrder } from './api/installOrders'

/** Asks what the screen at this address will ask first. */
export function askAhead(address: string): void {
  const [, id, query] = /^#\/orderDetail\/([^/?]+)\?(.*)/.exec(address) ?? []
  if (!id) return
  getOrderStatus.ahead(id)
  readOrder.ahead(new URLSearchParams(query).get('orderType') ?? '', id)
}
