import { reactive } from 'vue'
import { getResourceRules, type ResourceRule } from '@/api/configuration'
import type { OrderRecord } from '@/api/install/orderRecord'
import { nothingFound, serviceFailed } from '@/components/pickers/texts'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { toast } from '@/shell/notice'

/**
 * What an install order's client wants to be photographed: of the whole order, and of each of its devices. `tells`:
 * the user hears when there is nothing, or nobody to say it.
 */
export function usePhotoRules({ tells = false } = {}) {
  const find = latest(getResourceRules)
  const rules = reactive({
    order: [] as ResourceRule[],
    device: [] as ResourceRule[],
    /** What the client wants to tell whoever takes the photos. */
    remark: '',
    /** The same rules hold for every team: a change of the team leaves the photos alone. */
    forEveryTeam: false,
    /** Asks for the team that the order has now. */
    async fetchFor(order: OrderRecord, businessType?: string) {
      const rows = (await find(order, businessType)) ?? []
      if (tells && !rows.length) toast(nothingFound)
      rules.remark = rows[0]?.remindContent ?? ''
      rules.forEveryTeam ||= rows[0]?.provider === 3
      rules.device = rows.filter(({ isBunding }) => isBunding === 1)
      rules.order = rows.filter(({ isBunding }) => isBunding !== 1)
    },
    /** The same; when that fails, the rules stay as they were. */
    async load(order: OrderRecord) {
      await rules.fetchFor(order).catch((failure: unknown) => {
        if (tells) failureToast(serviceFailed)(failure)
      })
    },
  })
  return rules
}
