import { bridge, pageFunction } from '../bridge'
import { getLoginInfo } from '../session'

type Take<Row> = (row: Row) => void

/** The rows that the phone delivers to a pop-up page. */
export interface Delivery<Row> {
  /** Calls back with the newest row, if one has come, and with every later one. */
  listen(take: Take<Row>): void
  end(): void
}

/**
 * Offers the page function that takes the order's row, and tells the phone, once the login is there, that the page has
 * loaded; the phone answers with the row. `none` takes the place of a missing row, on a page that opens without one.
 */
export function announcePopup<Row extends object>(none?: Row): Delivery<Row> {
  const listeners: Take<Row>[] = []
  let newest: Row | undefined
  let ended = false
  const onceLoggedIn = (act: () => void) => getLoginInfo(() => ended || act())

  function receive(delivered: unknown) {
    const row = typeof delivered === 'object' && delivered !== null ? (delivered as Row) : !newest && none
    if (!row) return
    newest = row
    for (const take of listeners) take(row)
  }
  const release = pageFunction('getNativeDeliveryData', (given) => onceLoggedIn(() => receive(given)), 'stay')
  onceLoggedIn(() => bridge.pageLoaded())

  return {
    listen(take) {
      listeners.push(take)
      if (newest) take(newest)
    },
    end() {
      ended = true
      release()
    },
  }
}
