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

/** While the framework starts, the page hears nothing: a phone that delivers within so many ms goes first. */
const deliveryHeadStart = 50

const announce = ({ popup }: ScreenRow) =>
  announcePopup<OrderRow>(typeof popup === 'object' && popup.opensEmpty ? { id: '' } : undefined)

async function openPopup(page: ScreenRow, { query }: Opening) {
  const delivery = announce(page)
  announced = { page, delivery }
  await new Promise((goOn) => {
    const timer = setTimeout(goOn, deliveryHeadStart)
    let asked = false
    delivery.listen((row) => {
      if (!asked) quietly(() => popupScreen(page, row).first?.({ id: row.id, query }))
      asked = true
      goOn(clearTimeout(timer))
    })
  })
  getLoginInfo(() => quietly(() => likelyScreen(page)?.()))
}

async function open(hash: string) {
  const found = rowAt(screens, hash)
  if (!found) return
  const { row, opening } = found
  if (!row.popup) {
    getLoginInfo(() => quietly(() => row.first?.(opening)))
    quietly(() => row.screen?.())
  } else if (row.popup === true || !row.popup.rowInQuery?.(opening.query)) await openPopup(row, opening)
}

/**
 * Begins the screen at this address before the framework is there: its scripts, a pop-up's row, its first requests.
 * Ends when it is the framework's turn.
 */
export const openAhead = (hash: string) => open(hash).catch(() => undefined)

/** The rows for a pop-up page: the page's first screen has been announced already. */
export function deliveryFor(page: ScreenRow): Delivery<OrderRow> {
  const early = announced?.page === page ? announced.delivery : undefined
  announced = undefined
  return early ?? announce(page)
}
