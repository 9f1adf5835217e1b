import { onActivated, onDeactivated, onUnmounted } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import type { StockFile } from '@/api/vehicle/orders'
import { cameFrom } from '@/shell/router/navigation'
import { router } from '@/shell/router/routerHandle'
import { useScreenState } from '@/shell/screen/screenState'
import { keepScroll, useScrollBack } from '../scroll'
import { appStore } from '../store'

/** Opens another screen. When the user comes back, the form scrolls to where it was. */
export function detour(route: RouteLocationRaw) {
  keepScroll()
  void router().push(route)
}

/**
 * Keeps the form's place in the page, and its list of documents in the store, while other screens are open. Returns the
 * function that sets this list: it also works after the form has been left, for answers that come late.
 */
export function useDetours(id: string, isLoaded: () => boolean) {
  const screenState = useScreenState()
  useScrollBack()

  // The store has one list for all orders: this order's is put back, unless its own picker has just changed it.
  let chosen: StockFile[] | undefined
  // A form that is left while it loads has no list yet: that comes with its record.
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
