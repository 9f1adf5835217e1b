import { until } from '@vueuse/core'
import { reactive, ref } from 'vue'
import { getResourceRules, type ResourceRule } from '@/api/configuration'
import type { OrderRecord } from '@/api/install/orderRecord'
import { nothingFound, serviceFailed } from '@/components/pickers/texts'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { toast } from '@/shell/notice'

export type PhotoRules = ReturnType<typeof usePhotoRules>

interface Options {
  /** A toast tells when there are no rules, or when they can't be loaded. */
  tells?: boolean
  /** The car's kind of business, for `load`. */
  businessType?: () => string
}

/** What an install order's client wants to be photographed: of the whole order, and of each of its devices. */
export function usePhotoRules({ tells = false, businessType }: Options = {}) {
  const find = latest(getResourceRules)
  const lookup = ref<'asking' | 'answered' | 'failed'>()
  let askedFor: OrderRecord

  const rules = reactive({
    order: [] as ResourceRule[],
    device: [] as ResourceRule[],
    /** What the client wants to tell whoever takes the photos. */
    remark: '',
    /** The same rules hold for every team. */
    forEveryTeam: false,
    /** Loads the rules for the team that the order has now; throws when that fails. */
    async fetchFor(order: OrderRecord, businessType?: string) {
      const rows = (await find(order, businessType)) ?? []
      if (tells && !rows.length) toast(nothingFound)
      rules.remark = rows[0]?.remindContent ?? ''
      rules.forEveryTeam ||= rows[0]?.provider === 3
      rules.device = rows.filter(({ isBunding }) => isBunding === 1)
      rules.order = rows.filter(({ isBunding }) => isBunding !== 1)
    },
    /** Like `fetchFor`, but doesn't throw: after a failure the former rules stay. */
    async load(order: OrderRecord) {
      askedFor = order
      lookup.value = 'asking'
      rules.fetchFor(order, businessType?.()).then(
        () => (lookup.value = 'answered'),
        (failure) => {
          lookup.value = 'failed'
          if (tells) failureToast(serviceFailed)(failure)
        },
      )
      // A request that a newer one has overtaken never ends, so this waits for the newest.
      await rules.settled()
    },
    /** Waits for a `load` that still runs; false when it has failed. */
    settled: async () => (await until(lookup).not.toBe('asking')) !== 'failed',
    /** Whether the rules are known. After a failed `load` they are asked for once more. */
    async known(): Promise<boolean> {
      if (!(await rules.settled())) await rules.load(askedFor)
      return rules.settled()
    },
  })
  return rules
}
