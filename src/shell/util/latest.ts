/**
 * Only the newest call is answered: an answer that was overtaken, or that comes after `forget`, never arrives
 * (its promise stays open, so what would follow does not run).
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

/** The same for steps that differ: of all that is asked through the returned function only the newest is answered. */
export const latestOf = () =>
  latest((request: Promise<unknown>) => request) as (<Answer>(
    request: Promise<Answer>,
  ) => Promise<Answer>) & {
    forget(): void
  }
