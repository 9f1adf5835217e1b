import type { Exit } from './exits'
import { useScreenState, type ScreenState } from './screenState'
import { toast } from '../notice'

/** Milliseconds after which a page that the phone has not closed is usable again. */
const graceAfterLeaving = 3000

/** Locks the screen and takes the exit after its wait. A screen ends once: the first exit holds. */
export function endScreen(screen: ScreenState, { wait, stepsBack, leave }: Exit, by?: symbol): void {
  if (screen.ending) return
  const after = (delay: number, holds: boolean, act: () => void) =>
    (screen.ending = { by, holds, timer: setTimeout(act, delay) })
  after(wait, !!by && !stepsBack, () => {
    after(graceAfterLeaving, false, () => (screen.ending = undefined))
    if (!screen.left) leave()
  })
}

/**
 * Leaves a screen without sending anything: for a cancel button, a missing right, a time-out. Works while an action
 * holds the lock, too; that action then sends nothing, unless its request has already begun.
 */
export function useLeave(): (exit: Exit, notice?: string) => void {
  const screen = useScreenState()
  return (exit, notice = '') => {
    if (screen.ending || screen.left) return
    toast(notice)
    endScreen(screen, exit)
  }
}
