// What this line's screens ask first. Every page loads this file before the framework: keep it small.
import { getBaseMenus } from '@/shell/bridge/menus'
import { $api } from '@/shell/http'
import { preloadable } from '@/shell/http/preloadable'
import type { Opening } from '@/shell/router/opening'
import { getFeedback } from '../firstRequests'
import type { ChargerOrder } from './orders'

export const getChargerOrder = preloadable((orderId: string) =>
  $api.get<ChargerOrder | null>('ChargerOrder/GetOrderInfoById', { orderId }),
)

export function preloadChargingDetail({ id }: Opening) {
  void getChargerOrder.ahead(id)
  void getFeedback.ahead(id)
  void getBaseMenus.ahead()
}
