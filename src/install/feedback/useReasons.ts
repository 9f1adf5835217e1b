import { reactive, ref, shallowRef, toRef } from 'vue'
import type { DictionaryEntry } from '@/api/dictionary'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { useDictionary } from '@/components/fields/useDictionary'
import { nothingFound, serviceFailed } from '@/components/pickers/texts'
import { install } from '../orderTypes'
import { anotherVisit, reasonsFor, toBeProven, type Result } from './results'

/** The reasons on offer for a result, and the chosen one. */
export function useReasons(order: WorkOrderInfo) {
  const result = ref<Result>()
  const chosen = shallowRef<DictionaryEntry>()
  /** "需再次上门" of an install order doesn't offer the reason that would need a proof. */
  const isProven = () => order.orderType === install && result.value === anotherVisit
  const dictionary = useDictionary(() => reasonsFor(order, result.value!), {
    lazy: true,
    nothing: nothingFound,
    failed: serviceFailed,
    offers: ({ code }) => !isProven() || code !== toBeProven,
  })

  async function load(wanted: Result) {
    result.value = wanted
    chosen.value = undefined
    const found = await dictionary.load()
    if (found?.length === 1) chosen.value = found[0]
  }

  return reactive({
    offered: toRef(dictionary, 'entries'),
    loading: toRef(dictionary, 'loading'),
    broken: toRef(dictionary, 'broken'),
    chosen,
    load,
  })
}
