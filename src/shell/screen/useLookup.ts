import { shallowReactive } from 'vue'
import { failureToast } from '../http'

/**
 * A question to the servers that may be asked again. `about`: the choice to which an answer belongs; one that comes
 * after another choice counts for nothing. It still ends the question, so that an action can wait for it.
 */
export function useLookup<Answer>(find: () => Promise<Answer>, failed = '', about: () => unknown = () => '') {
  let newest = 0
  const lookup = shallowReactive({
    /** The newest; a failure leaves it. */
    answer: undefined as Answer | undefined,
    loading: false,
    failed: false,
    async load() {
      const own = ++newest
      const asked = about()
      lookup.loading = true
      const answer = await find().catch(failureToast(failed))
      if (own === newest) lookup.loading = false
      if (asked !== about()) return undefined
      lookup.failed = answer === undefined
      if (answer !== undefined) lookup.answer = answer
      return answer
    },
  })
  return lookup
}
