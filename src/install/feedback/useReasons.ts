import { reactive } from 'vue'
import { getChildDictionary, type DictionaryEntry } from '@/api/dictionary'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { toast } from '@/shell/notice'
import { install } from '../orderTypes'
import { anotherVisit, reasonsFor, toBeProven, type Result } from './results'

/** The reasons on offer for a result, and the chosen one. */
export function useReasons(order: WorkOrderInfo) {
  const find = latest(getChildDictionary)
  const reasons = reactive({
    offered: [] as DictionaryEntry[],
    chosen: undefined as DictionaryEntry | undefined,
    loading: false,
    load,
  })

  async function load(result: Result) {
    Object.assign(reasons, { offered: [], chosen: undefined, loading: true })
    try {
      const found = await find(reasonsFor(order, result))
      if (!found.length) toast('抱歉,你查询的信息不存在')
      if (found.length === 1) reasons.chosen = found[0]
      const isProven = order.orderType === install && result === anotherVisit
      reasons.offered = isProven ? found.filter(({ code }) => code !== toBeProven) : found
    } catch (failure) {
      failureToast('接口异常,请稍后再试,')(failure)
    }
    reasons.loading = false
  }
  return reasons
}
