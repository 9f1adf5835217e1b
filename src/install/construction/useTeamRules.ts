import { until } from '@vueuse/core'
import { ref } from 'vue'
import type { OrderRecord } from '@/api/install/orderRecord'
import { usePhotoRules } from '../photos/usePhotoRules'

export type PhotoRules = ReturnType<typeof usePhotoRules>

/** What must be photographed follows from the team: asked anew with each change of it. */
export function useTeamRules(order: () => OrderRecord, options: { tells?: boolean } = {}) {
  const rules = usePhotoRules(options)
  const asking = ref(false)

  async function load() {
    asking.value = true
    // A load that a newer one overtakes never returns, so only the newest ends the wait.
    await rules.load(order())
    asking.value = false
  }

  /** The rules for the present team, once they have come. */
  async function known(): Promise<PhotoRules> {
    await until(asking).toBe(false)
    return rules
  }

  return { rules, load, known }
}
