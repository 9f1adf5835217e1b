import { computed, watch } from 'vue'
import type { FormOrder } from '../form/formOrder'
import { isWholeAccount } from './team'

/**
 * Calls `lookUp` as soon as it is known who does the work, and again for another team or account. `lookUp` gives
 * whether it has succeeded, and drops its response when `isCurrent()` is false by then.
 */
export function usePersonLookup(
  order: FormOrder,
  lookUp: (isCurrent: () => boolean, person: string) => Promise<boolean>,
) {
  const person = computed(() => {
    const { privoder, serviceCode, serviceName } = order.workServiceInfo
    const isNamed = serviceCode ? isWholeAccount(serviceCode) : !!serviceName
    return isNamed ? `${privoder} ${serviceCode ?? ''}` : undefined
  })

  let newest = 0
  let lookup = Promise.resolve(true)

  function start() {
    const own = ++newest
    lookup = person.value ? lookUp(() => own === newest, person.value) : Promise.resolve(true)
  }
  watch(person, start, { immediate: true })

  /** Waits for the lookup, and tries once more when it has failed. */
  async function ensure() {
    const awaited = lookup
    if (!(await awaited) && awaited === lookup) start()
    await lookup
  }

  return { ensure }
}
