import { createRouter, createWebHashHistory, type RouteRecordRaw } from 'vue-router'
import { routes as charging } from './charging/routes'
import { routes as finance } from './finance/routes'
import { routes as general } from './general/routes'
import { routes as install } from './install/routes'
import PopupPage from './PopupPage.vue'
import { popupScreens } from './providerSwitch'
import { keptScreens, screenName } from './shell/screen/screenState'
import { followDirection, settleBeforeTaps } from './shell/router/navigation'
import { holdRouter } from './shell/router/routerHandle'
import type { ScreenRow } from './shell/router/screenRow'
import { routes as vehicle } from './vehicle/routes'

export const screens: ScreenRow[] = [...install, ...vehicle, ...finance, ...general, ...charging]

const isShared = (name: string) => popupScreens.some(({ route }) => route === name)

const record = ({ name, path, title, props = false, keep, screen }: ScreenRow): RouteRecordRaw => ({
  name,
  path,
  props,
  meta: { title, keep },
  component: screen ?? (isShared(name) ? PopupPage : () => import('./shell/router/NotBuilt.vue')),
})

export function createAppRouter() {
  const router = createRouter({ history: createWebHashHistory(), routes: screens.map(record) })
  router.beforeEach((to) => {
    if (to.meta.title) document.title = String(to.meta.title)
    window.scrollTo(0, 0)
  })
  router.afterEach((to) => {
    if (to.meta.keep) keptScreens.add(screenName(to))
  })
  followDirection(router)
  settleBeforeTaps(router)
  holdRouter(router)
  return router
}
