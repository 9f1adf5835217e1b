import type { Router } from 'vue-router'

/** Where the current entry stands in the page's history; the router numbers its entries. */
const position = () => (history.state as { position?: number } | null)?.position ?? 0

let last = 0
let backwards = false

/** Whether the latest change of screen went back; settled before any screen hears of the change. */
export const wentBack = () => backwards

/** Whether a screen of ours lies behind this one, so that going back stays in the page. */
export const canGoBack = () => !!(history.state as { back?: string } | null)?.back

/** Whether the user has just come back to this screen from the one at `path`. */
export const cameBackFrom = (path: string) =>
  backwards && !!(history.state as { forward?: string } | null)?.forward?.startsWith(path)

export function followDirection(router: Router): void {
  router.afterEach(() => {
    backwards = position() < last
    last = position()
  })
}
