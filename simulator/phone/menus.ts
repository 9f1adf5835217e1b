import * as charging from '../backend/lines/charging/menu'
import * as finance from '../backend/lines/finance/menu'
import * as general from '../backend/lines/general/menu'
import * as install from '../backend/lines/install/menu'
import * as vehicle from '../backend/lines/vehicle/menu'
import type { OrderScreen } from '../shared/orderList'

/** The user's menu rights, in the four lists that the screens ask for. Charging piles use the general list. */
export const menus = {
  install: install.rights,
  general: general.rights,
  vehicle: vehicle.rights,
  finance: finance.rights,
}

/** The pages under "更多", which need no order, for somebody who works in these business lines. */
export const menuPages = (lines: string[]): OrderScreen[] => [
  ...Object.entries({ install, finance, vehicle, general, charging }).flatMap(([line, { pages }]) =>
    lines.includes(line) ? pages : [],
  ),
  { text: '页面组件一览', path: '/', page: '/phone/blocks' },
]
