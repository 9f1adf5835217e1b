import { getOrderStatus } from './api/appointments'
import { readOrder } from './api/install/orders'

/** Asks what the screen at this address will ask first: the order's state, and after its answer the order. */
export async function askAhead(address: string): Promise<void> {
  const [, id, query] = /^#\/orderDetail\/([^/?]+)\?(.*)/.exec(address) ?? []
  if (!id) return
  try {
    await getOrderStatus.ahead(id)
    await readOrder.ahead(new URLSearchParams(query).get('orderType') ?? '', id)
  } catch {
    // The screen hears of it when it asks.
  }
}
