/**
 * Only the newest call is answered. If another call or `forget` comes before its response, a call's promise stays open
 * for ever, so that the code that awaits it never goes on.
 */
export function latest<Args extends unknown[], Answer>(find: (...args: Args) => Promise<Answer>) {
  let newest = 0
  const request = (...args: Args) => {
    const own = ++newest
    return new Promise<Answer>((resolve, reject) => {
      find(...args).then(
        (answer) => own === newest && resolve(answer),
        (failure: unknown) => own === newest && reject(failure as Error),
      )
    })
  }
  return Object.assign(request, { forget: () => void newest++ })
}

/**
 * The same for different requests: of all promises that are passed to the returned function, only the newest is
 * answered.
 */
export const latestOf = () =>
  latest((request: Promise<unknown>) => request) as (<Answer>(
    request: Promise<Answer>,
  ) => Promise<Answer>) & {
    forget(): void
  }
