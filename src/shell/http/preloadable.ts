import { awaitInFirstView } from '../start/firstView'

/**
 * A question that can be asked before there is a screen: the answer to `ahead` goes to the first who then asks the
 * same.
 */
export function preloadable<Args extends string[], Answer>(request: (...args: Args) => Promise<Answer>) {
  const early = new Map<string, Promise<Answer>>()
  const take = (...args: Args) => {
    const key = args.join()
    const answer = early.get(key)
    early.delete(key)
    return answer ?? request(...args)
  }
  const ahead = (...args: Args) => {
    const answer = request(...args)
    early.set(args.join(), answer)
    // The screen hears of a failure when it asks.
    awaitInFirstView(answer.catch(() => undefined))
    return answer
  }
  return Object.assign(take, { ahead })
}
