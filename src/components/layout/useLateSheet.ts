import { shallowRef, watch, type Component, type Ref } from 'vue'
import { topOverlay } from '@/shell/back/overlays'
import { toast } from '@/shell/notice'
import { useScreenState } from '@/shell/screen/screenState'
import { unreachable } from '@/shell/start/unreachable'
import { latestOf } from '@/shell/util/latest'

/** Of several sheets that are tapped while they load, only the last one opens. */
const newest = latestOf()

/**
 * The component of a sheet, dialog or viewer whose script is loaded when it is first opened. `shown` is its model, and
 * `closed` the model's value while it is closed. If the script can't be had, the user is told, and the next tap tries
 * again.
 */
export function useLateSheet<Sheet extends Component, Shown>(
  load: () => Promise<{ default: Sheet }>,
  shown: Ref<Shown>,
  closed: Shown,
) {
  const sheet = shallowRef<Sheet>()
  const screen = useScreenState()
  watch(
    shown,
    async (asked) => {
      if (asked === closed || sheet.value) return
      // Closed while it loads: the phone's save and back buttons may do nothing as long as a picture is open.
      shown.value = closed
      const top = topOverlay()
      const loaded = await newest(load().catch(() => undefined))
      sheet.value ??= loaded?.default
      // The user may have gone to another screen meanwhile, or may be answering a question.
      if (screen.left || topOverlay() !== top) return
      if (loaded) shown.value = asked
      else toast(unreachable)
    },
    { immediate: true },
  )
  return sheet
}
