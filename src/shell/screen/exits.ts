import { router } from '../router/routerHandle'
import { bridge } from '../bridge'
import { canGoBack } from '../router/navigation'

/** How a screen ends, for an action's `then` and for `useLeave`; `wait` lets the user read the toast first. */
export interface Exit {
  wait: number
  leave: () => void
  /** The exit is itself a step back, so the user may press the back button without waiting for it. */
  stepsBack?: boolean
}

/** Asks the phone to close the page. */
export const closePage = (wait = 1000): Exit => ({ wait, leave: () => bridge.close() })

/** Closes a pop-up page; `done` makes the phone refresh its list. */
export const closePopup = (done: boolean, wait = 0): Exit => ({ wait, leave: () => bridge.closePop(done) })

/** Ends a payment; the phone returns to its list of created orders if `toList`, called after the wait, gives true. */
export const paymentBack = (toList: () => boolean, wait = 1000): Exit => ({
  wait,
  leave: () => bridge.paymentBack(toList()),
})

/** Leaves the page for the phone's list. */
export const backToList = (wait = 1000): Exit => ({ wait, leave: () => bridge.back() })

/** Goes back to the screen that opened this one; if none did, the page is closed. */
export const backOne = (wait = 0): Exit => ({
  wait,
  stepsBack: true,
  leave: () => (canGoBack() ? router().back() : bridge.close()),
})
