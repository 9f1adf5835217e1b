import { shallowReactive } from 'vue'
import { failureToast } from '../http'

/**
 * A request that a form makes and may repeat, such as for the choices of a field. `about` gives the user's choice on
 * which the answer depends: if the choice has changed before the answer comes, the answer is ignored. So is the failure
 * of a request that has been repeated since. `load` resolves even then, so that an action can wait for it.
 */
export function useLookup<Answer>(find: () => Promise<Answer>, failed = '', about: () => unknown = () => '') {
  let newest = 0
  const lookup = shallowReactive({
    /** The newest answer; a failed request leaves it as it is. */
    answer: undefined as Answer | undefined,
    loading: false,
    failed: false,
    async load() {
      const own = ++newest
      const asked = about()
      lookup.loading = true
      const answer = await find().catch(failureToast(failed))
      if (own === newest) lookup.loading = false
      if (asked !== about() || (answer === undefined && own !== newest)) return undefined
      lookup.failed = answer === undefined
      if (answer !== undefined) lookup.answer = answer
      return answer
    },
  })
  return lookup
}
