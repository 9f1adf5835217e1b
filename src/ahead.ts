import type { OrderRow } from './api/orderRow'
import { likelyScreen, popupScreen } from './providerSwitch'
import { screens } from './routes'
import { rowAt } from './shell/router/rowAt'
import type { Opening } from './shell/router/opening'
import type { ScreenRow } from './shell/router/screenRow'
import { getLoginInfo } from './shell/session'
import { announcePopup, type Delivery } from './shell/start/delivery'

/** Ignores failures: the screen meets them itself when it asks for the same. */
const quietly = (act: () => unknown) => void new Promise((resolve) => resolve(act())).catch(() => undefined)

let announced: { page: ScreenRow; delivery: Delivery<OrderRow> } | undefined

/**
 * Milliseconds to wait for the phone's row before the framework loads: while the framework starts, it blocks the
 * phone's calls.
 */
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
 * Begins the screen at this address before the framework is there: asks for its scripts, a pop-up's row and its first
 * requests. Resolves when the framework may load.
 */
export const openAhead = (hash: string) => open(hash).catch(() => undefined)

/** The phone's rows for a pop-up page. For the first page, `openPopup` has already asked the phone for them. */
export function deliveryFor(page: ScreenRow): Delivery<OrderRow> {
  const early = announced?.page === page ? announced.delivery : undefined
  announced = undefined
  return early ?? announce(page)
}
