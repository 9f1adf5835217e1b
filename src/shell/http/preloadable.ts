import { awaitInFirstView } from '../start/firstView'

/**
 * A request that can be sent before its screen is there, with `.ahead(…)`: the first call with the same arguments then
 * gets that answer instead of sending another request.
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
    // A failure reaches the screen when it makes the same request.
    awaitInFirstView(answer.catch(() => undefined))
    return answer
  }
  return Object.assign(take, { ahead })
}
