import { topOverlay } from '@/shell/back/overlays'
import type { ScreenState } from '@/shell/screen/screenState'

/** For the phone's own save button, which works over an open sheet, too: a choice made there would come too late. */
export function closeSheet({ busy }: ScreenState): void {
  // While an action runs, the save is ignored, and the action may be waiting for the user's answer.
  if (!busy) topOverlay()?.onBack()
}
