import { nextTick } from 'vue'
import type { Fault } from './checks'
import { useScreenState, type ScreenState } from './screenState'
import { toast } from '../notice'

/** Says what is wrong, and turns to where it is to be mended if that is known. */
export function tellFault(screen: ScreenState, fault: Fault): void {
  const { text, page, field } = typeof fault === 'string' ? { text: fault } : fault
  toast(text)
  if (page) screen.turnTo?.(page)
  if (field)
    void nextTick(() =>
      document.querySelector(`[data-field="${field}"]`)?.scrollIntoView({ block: 'center' }),
    )
}

/** For what is checked outside an action's `checks`, which do this by themselves. */
export function useFaultNotice(): (fault: Fault) => void {
  const screen = useScreenState()
  return (fault) => tellFault(screen, fault)
}
