import { isOutcomeUnknown } from './failure'

/**
 * Sends what the servers would file twice. Once nobody knows whether a try has arrived, the next one looks for it
 * first; what it finds, if anything, stands for the answer.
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
