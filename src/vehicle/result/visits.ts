import { onActivated, onDeactivated, onUnmounted } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import type { StockFile } from '@/api/vehicle/orders'
import { cameFrom } from '@/shell/router/navigation'
import { router } from '@/shell/router/routerHandle'
import { useScreenState } from '@/shell/screen/screenState'
import { keepScroll, useScrollBack } from '../scroll'
import { appStore } from '../store'

/** Opens a screen from which the user returns to the same place of the form. */
export function visit(route: RouteLocationRaw) {
  keepScroll()
  void router().push(route)
}

/**
 * Looks after what the form has in the store while other screens come and go. Gives the way to set this order's
 * documents for what may happen when the form has been left, such as the answers to its first requests.
 */
export function useReturns(id: string, isLoaded: () => boolean) {
  const screenState = useScreenState()
  useScrollBack()

  // The store has one list for all orders; only this order's picker may have changed it meanwhile.
  let chosen: StockFile[] | undefined
  // A form that is left while it loads has chosen nothing yet: its record brings the list.
  onDeactivated(() => (chosen = isLoaded() ? appStore.paperDetail : undefined))
  onActivated(() => {
    if (chosen && !cameFrom(`/vehicleBusiness/fileAdd/${id}`)) appStore.setPaperDetailList(chosen)
  })

  onUnmounted(() => {
    keepScroll(0)
    appStore.clearPaperDetailList()
  })

  return (files: StockFile[]) => {
    if (screenState.left) chosen = files
    else appStore.setPaperDetailList(files)
  }
}
