import * as charging from '../backend/lines/charging/menu'
import * as finance from '../backend/lines/finance/menu'
import * as general from '../backend/lines/general/menu'
import * as install from '../backend/lines/install/menu'
import * as vehicle from '../backend/lines/vehicle/menu'
import type { OrderScreen } from '../shared/orderList'

/** What the user's menus allow him, by the list that the screens ask for. Charging piles go by the general one. */
export const menus = {
  install: install.rights,
  general: general.rights,
  vehicle: vehicle.rights,
  finance: finance.rights,
}

/** What the phone's menu opens without an order, for somebody who works in these lines. */
export const menuPages = (lines: string[]): OrderScreen[] => [
  ...Object.entries({ install, finance, vehicle, general, charging }).flatMap(([line, { pages }]) =>
    lines.includes(line) ? pages : [],
  ),
  { text: '页面组件一览', path: '/', page: '/phone/blocks' },
]
