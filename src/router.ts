import {
  createRouter,
  createWebHashHistory,
  type RouteLocationRaw,
  type Router,
  type RouteRecordRaw,
} from 'vue-router'
import PopupPage from './PopupPage.vue'
import { screens } from './routes'
import { toast, uncoverPage } from './shell/notice'
import { followDirection, settleBeforeTaps } from './shell/router/navigation'
import { holdRouter } from './shell/router/routerHandle'
import { rowAt } from './shell/router/rowAt'
import type { ScreenRow } from './shell/router/screenRow'
import { keptScreens, screenName } from './shell/screen/screenState'
import { unreachable } from './shell/start/unreachable'

function record(row: ScreenRow): RouteRecordRaw {
  const { name, path, title, props = false, keep, popup, screen } = row
  const shown = popup ? { component: PopupPage, props: { page: row } } : { component: screen, props }
  return { name, path, meta: { title, keep }, ...shown }
}

/**
 * Learning all routes takes longer than drawing a screen: the router begins with the first screen's, learns those that
 * links name, and the rest when that screen is left, since a guard may then lead anywhere.
 */
function createLearningRouter(): Router {
  // Listeners are called in their order, and the history adds its own as it is made.
  addEventListener('popstate', () => learn())
  const router = createRouter({ history: createWebHashHistory(), routes: [] })
  function learn(name?: unknown) {
    for (const row of screens)
      if ((!name || row.name === name) && !router.hasRoute(row.name)) router.addRoute(record(row))
  }
  learn(rowAt(screens, location.hash)?.row.name)
  for (const way of ['resolve', 'push', 'replace'] as const) {
    const own = router[way] as (to: RouteLocationRaw, ...more: unknown[]) => never
    router[way] = (to: RouteLocationRaw, ...more: unknown[]) => {
      learn(way === 'resolve' && (to as { name?: unknown }).name)
      return own(to, ...more)
    }
  }
  return router
}

export function createAppRouter() {
  const router = createLearningRouter()
  router.beforeEach((to) => {
    if (to.meta.title) document.title = String(to.meta.title)
    // Scrolling makes the browser lay the page out, and a fresh one stands at its top.
    if (router.currentRoute.value.matched.length) window.scrollTo(0, 0)
  })
  router.afterEach((to) => {
    uncoverPage()
    if (to.meta.keep) keptScreens.add(screenName(to))
  })
  router.onError(() => toast(unreachable))
  followDirection(router)
  settleBeforeTaps(router)
  holdRouter(router)
  return router
}
