import type { Router } from 'vue-router'

/** Where the current entry stands in the page's history; the router numbers its entries. */
const position = () => (history.state as { position?: number } | null)?.position ?? 0

let last = 0
let backwards = false
let behind = ''

/** Whether the latest navigation went back; already known when `onActivated` and `onDeactivated` run. */
export const wentBack = () => backwards

/** For a navigation guard: whether the navigation that it decides on goes back. */
export const goesBack = () => position() < last

/** Whether a screen of ours lies behind this one, so that going back stays in the page. */
export const canGoBack = () => !!(history.state as { back?: string } | null)?.back

/** Whether the user has just come from the screen at this path. */
export const cameFrom = (path: string) => behind === path

export function followDirection(router: Router): void {
  router.afterEach((_, from, failure) => {
    if (failure) return
    behind = from.path
    backwards = position() < last
    last = position()
  })
}

/** Milliseconds within which the second tap of a double tap comes. */
const doubleTap = 400

let settling: ReturnType<typeof setTimeout> | undefined

/** Ignores taps for a moment: the second tap of a double tap must not hit what has taken the button's place. */
export function ignoreSecondTap(): void {
  const { style } = document.body
  clearTimeout(settling)
  style.pointerEvents = 'none'
  settling = setTimeout(() => (style.pointerEvents = ''), doubleTap)
}

/** A new screen takes no taps at first. */
export function settleBeforeTaps(router: Router): void {
  router.afterEach((_, from, failure) => {
    if (!failure && from.matched.length) ignoreSecondTap()
  })
}
