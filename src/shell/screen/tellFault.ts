import { nextTick } from 'vue'
import type { Fault } from './checks'
import { useScreenState, type ScreenState } from './screenState'
import { toast } from '../notice'
import { ignoreSecondTap } from '../router/navigation'

/** Says what is wrong, and turns to where it is to be mended if that is known. */
export function tellFault(screen: ScreenState, fault: Fault): void {
  const { text, page, field } = typeof fault === 'string' ? { text: fault } : fault
  toast(text)
  if (page) screen.turnTo?.(page)
  if (field) void nextTick(() => showField(field))
}

function showField(name: string) {
  // The same may be missing on a page of the form that is out of sight.
  const field = [...document.querySelectorAll(`[data-field="${name}"]`)].find(
    (one) => getComputedStyle(one).visibility !== 'hidden',
  )
  if (!field) return
  // The button may stand inside the page, and something else is under the finger then.
  ignoreSecondTap()
  field.scrollIntoView({ block: 'center' })
}

/** For what is checked outside an action's `checks`, which do this by themselves. */
export function useFaultNotice(): (fault: Fault) => void {
  const screen = useScreenState()
  return (fault) => tellFault(screen, fault)
}
