import { onActivated, onDeactivated, onUnmounted } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import type { StockFile } from '@/api/vehicle/orders'
import { cameFrom } from '@/shell/router/navigation'
import { router } from '@/shell/router/routerHandle'
import { useTimeout } from '@/shell/screen/timers'
import { appStore } from '../store'

const keepScroll = (scrollPositionY: number) =>
  appStore.setScrollPosition({ scrollPositionX: 0, scrollPositionY })

/** Opens a screen from which the user returns to the same place of the form. */
export function visit(route: RouteLocationRaw) {
  keepScroll(window.scrollY)
  void router().push(route)
}

/** Looks after what the form has in the store while other screens come and go. */
export function useReturns(id: string) {
  const scrollBack = useTimeout(() => {
    const top = appStore.scrollPosition.scrollPositionY
    if (top) window.scrollTo({ top, behavior: 'smooth' })
  }, 100)

  // The store has one list for all orders; only this order's picker may have changed it meanwhile.
  let chosen: StockFile[] | undefined
  onDeactivated(() => (chosen = appStore.paperDetail))
  onActivated(() => {
    if (chosen && !cameFrom(`/vehicleBusiness/fileAdd/${id}`)) appStore.setPaperDetailList(chosen)
    scrollBack.start()
  })

  onUnmounted(() => {
    keepScroll(0)
    appStore.clearPaperDetailList()
  })
}
