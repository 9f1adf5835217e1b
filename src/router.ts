import { createRouter, createWebHashHistory, type RouteRecordRaw } from 'vue-router'
import PopupPage from './PopupPage.vue'
import { screens } from './routes'
import { toast } from './shell/notice'
import { followDirection, settleBeforeTaps } from './shell/router/navigation'
import { holdRouter } from './shell/router/routerHandle'
import type { ScreenRow } from './shell/router/screenRow'
import { keptScreens, screenName } from './shell/screen/screenState'

/** A screen's scripts did not come. */
export const unreachable = '页面加载失败，请检查网络后重试'

function record(row: ScreenRow): RouteRecordRaw {
  const { name, path, title, props = false, keep, popup, screen } = row
  const shown = popup ? { component: PopupPage, props: { page: row } } : { component: screen, props }
  return { name, path, meta: { title, keep }, ...shown }
}

export function createAppRouter() {
  const router = createRouter({ history: createWebHashHistory(), routes: screens.map(record) })
  router.beforeEach((to) => {
    if (to.meta.title) document.title = String(to.meta.title)
    // Scrolling makes the browser lay the page out, and a fresh one stands at its top.
    if (router.currentRoute.value.matched.length) window.scrollTo(0, 0)
  })
  router.afterEach((to) => {
    if (to.meta.keep) keptScreens.add(screenName(to))
  })
  router.onError(() => toast(unreachable))
  followDirection(router)
  settleBeforeTaps(router)
  holdRouter(router)
  return router
}
