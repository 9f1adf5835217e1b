/**
 * Passes an error that was caught on to the window, where the page's error report listens. From a script on the phone's
 * own disk the window would hear no more than "Script error.".
 */
export const reportUncaught = (error: unknown): void =>
  queueMicrotask(() => {
    if (location.protocol !== 'file:') throw error
    dispatchEvent(new ErrorEvent('error', { error, message: `Uncaught ${String(error)}` }))
  })
