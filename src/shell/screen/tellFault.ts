import { nextTick } from 'vue'
import type { Fault } from './checks'
import { useScreenState, type ScreenState } from './screenState'
import { toast } from '../notice'
import { ignoreSecondTap } from '../router/navigation'

/** Shows the fault's text, and turns to its page and its field if they are known. */
export function tellFault(screen: ScreenState, fault: Fault): void {
  const { text, page, field } = typeof fault === 'string' ? { text: fault } : fault
  toast(text)
  if (page) screen.turnTo?.(page)
  if (field) void nextTick(() => showField(field))
}

function showField(name: string) {
  // A hidden page of the form may have a field of the same name.
  const field = [...document.querySelectorAll(`[data-field="${name}"]`)].find(
    (one) => getComputedStyle(one).visibility !== 'hidden',
  )
  if (!field) return
  // A button inside the page scrolls with it: the second tap of a double tap would hit something else.
  ignoreSecondTap()
  field.scrollIntoView({ block: 'center' })
}

/** For faults that are found outside an action's `checks`: those in `checks` are shown by the action itself. */
export function useFaultNotice(): (fault: Fault) => void {
  const screen = useScreenState()
  return (fault) => tellFault(screen, fault)
}
