/** What a person's phone lists: the reply of GET /backend/control/:world/orders?person=anna. */
export interface OrderList {
  line: string
  /** The business line, as the phone's tab shows it. */
  title: string
  orders: ListedOrder[]
}

export interface ListedOrder {
  id: string
  /** The number that people read, such as JX20261226000731. */
  code: string
  /** Kind of order: 自营检修 */
  type: string
  status: string
  customer: string
  /** One more line: car, place or time. */
  note?: string
  /** Whose turn it is, unless it is anybody's. */
  turn?: string
  /** No order was created or moved on after it. */
  isLatest?: boolean
  /** What may be opened now; a tap on the order opens the first. */
  screens: OrderScreen[]
}

export interface OrderScreen {
  text: string
  /** The hash route with its queries: /orderDetail/WO-1?orderType=0102 */
  path: string
  /** The page in which the route is; the app's own, unless told otherwise. */
  page?: string
  /** Opens over the list and is handed this row as soon as it has loaded. */
  popup?: Record<string, unknown>
  /** Finance orders that the phone fetches first, unless it has them: JSON text by order id. */
  offline?: Record<string, string>
  /** A page of the menu that only this provider's people have. */
  provider?: string
  /** A button of the app itself, which opens no page: it decides the order's step with this outcome. */
  decides?: { order: string; outcome: string }
}
