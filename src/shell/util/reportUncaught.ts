/** Passes an error that was caught on to the window, where the page's error report listens. */
export const reportUncaught = (error: unknown): void =>
  queueMicrotask(() => {
    throw error
  })
