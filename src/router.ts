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
 * Adding all routes takes longer than drawing a screen. So the router begins with the first screen's route and adds
 * those that links name; the rest follow when that screen is left, since a guard may then lead anywhere.
 */
function createLearningRouter(): Router {
  // Must be added before `createWebHashHistory` adds its own listener: the routes have to be there when that one runs.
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
    // Not for the first screen: a fresh page stands at its top, and scrolling would make the browser lay it out.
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
