import { isOutcomeUnknown } from './failure'

/**
 * For a request that creates a record, and would create a second one if it were simply repeated. Once the outcome of a
 * try is unknown, every further one first calls `find`: what that finds is returned, and only if it finds nothing is
 * the request sent again.
 */
export function createFiling() {
  let inDoubt = false
  return async <Answer>(
    send: () => Promise<Answer>,
    find: () => Promise<Answer | false | undefined | void>,
  ): Promise<Answer> => {
    const found = inDoubt && (await find())
    if (found) return found
    try {
      return await send()
    } catch (failure) {
      inDoubt ||= isOutcomeUnknown(failure)
      throw failure
    }
  }
}
