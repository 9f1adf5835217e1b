// What this line's screens ask first. Every page loads this file before the framework: keep it small.
import { getBaseMenus } from '@/shell/bridge/menus'
import { $api } from '@/shell/http'
import { preloadable } from '@/shell/http/preloadable'
import type { Opening } from '@/shell/router/opening'
import { getFeedback } from '../firstRequests'
import type { GeneralOrder } from './orders'
import type { RoadsideOrder } from './roadside'

export const getGeneralOrder = preloadable((workOrderId: string) =>
  $api.get<GeneralOrder | null>('GeneralOrderForm/GetOrderInfoById', { workOrderId }),
)

export function preloadDetail({ id }: Opening) {
  void getGeneralOrder.ahead(id)
  void getFeedback.ahead(id)
  void getBaseMenus.ahead()
}

export const getRoadsideOrder = preloadable((orderId: string) =>
  $api.get<RoadsideOrder | null>('CarLanquillOrder/GetOrderById', { orderId }),
)

export const preloadRoadsideOrder = ({ id }: Opening) => getRoadsideOrder.ahead(id)
