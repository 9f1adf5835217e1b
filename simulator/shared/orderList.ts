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
  /** Who handles the current step; absent when anybody may. */
  turn?: string
  /** This order was the last one to be created or moved on. */
  isLatest?: boolean
  /** What may be opened now; a tap on the order opens the first. */
  screens: OrderScreen[]
}

export interface OrderScreen {
  text: string
  /** The hash route with its queries: /orderDetail/WO-1?orderType=0102 */
  path: string
  /** The HTML page that has the route; by default the app's entry page. */
  page?: string
  /** Makes the screen a pop-up over the list; it gets this row of the order once it has loaded. */
  popup?: Record<string, unknown>
  /** Finance orders that the phone fetches first, unless it has them: JSON text by order id. */
  offline?: Record<string, string>
  /** A page of the menu that only this provider's people have. */
  provider?: string
  /** For a button that opens no page: the phone itself decides the order's current step with this outcome. */
  decides?: { order: string; outcome: string }
}
