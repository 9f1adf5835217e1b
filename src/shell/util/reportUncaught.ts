/**
 * Passes a caught error to the window's `error` event, from which index.html reports it to the servers. For scripts on
 * the phone's own disk the browser would replace the message by "Script error.", so the event is made here.
 */
export const reportUncaught = (error: unknown): void =>
  queueMicrotask(() => {
    if (location.protocol !== 'file:') throw error
    dispatchEvent(new ErrorEvent('error', { error, message: `Uncaught ${String(error)}` }))
  })

/** Reports what `act` throws in the same way: for timers, and for functions that the phone calls. */
export const reporting =
  <Args extends unknown[]>(act: (...args: Args) => void) =>
  (...args: Args): void => {
    try {
      act(...args)
    } catch (error) {
      reportUncaught(error)
    }
  }
