import type { OrderRow } from './api/orderRow'
import { likelyScreen, popupScreen } from './providerSwitch'
import { screens } from './routes'
import { rowAt } from './shell/router/rowAt'
import type { Opening } from './shell/router/opening'
import type { ScreenRow } from './shell/router/screenRow'
import { getLoginInfo } from './shell/session'
import { announcePopup, type Delivery } from './shell/start/delivery'

/** Whatever fails ahead, the screen hears of it when it asks for the same. */
const quietly = (act: () => unknown) => void new Promise((resolve) => resolve(act())).catch(() => undefined)

let announced: { page: ScreenRow; delivery: Delivery<OrderRow> } | undefined

function openPopup(page: ScreenRow, { query }: Opening) {
  const delivery = announcePopup<OrderRow>()
  announced = { page, delivery }
  getLoginInfo(() => quietly(() => likelyScreen(page)?.()))
  let asked = false
  delivery.listen((row) => {
    if (!asked) quietly(() => popupScreen(page, row).first?.({ id: row.id, query }))
    asked = true
  })
}

function open(hash: string) {
  const found = rowAt(screens, hash)
  if (!found) return
  const { row, opening } = found
  if (!row.popup) {
    getLoginInfo(() => quietly(() => row.first?.(opening)))
    return row.screen?.()
  }
  if (row.popup === true || !row.popup.rowInQuery?.(opening.query)) openPopup(row, opening)
}

/** Begins the screen at this address before the framework is there: its scripts, a pop-up's row, its first requests. */
export const openAhead = (hash: string) => quietly(() => open(hash))

/** The rows for a pop-up page: the page's first screen has been announced already. */
export function deliveryFor(page: ScreenRow): Delivery<OrderRow> {
  const early = announced?.page === page ? announced.delivery : undefined
  announced = undefined
  return early ?? announcePopup()
}
