import { ref, shallowRef } from 'vue'
import { getFeedback, type FeedbackEntry } from '@/api/appointments'
import { failureToast } from '@/shell/http'

/**
 * The newest feedback of an order; a failed question hides nothing that is shown already. `tells`: the user hears why
 * it has failed. `find`: for a line that keeps its feedback itself.
 */
export function useLatestFeedback(orderId: string, { tells = false, find = getFeedback } = {}) {
  const entry = shallowRef<FeedbackEntry>()
  const asking = ref(false)
  /** Until another answer comes. */
  const failed = ref(false)

  async function load() {
    asking.value = true
    try {
      const entries = await find(orderId)
      if (Array.isArray(entries)) entry.value = entries[0]
      failed.value = false
    } catch (failure) {
      failed.value = true
      if (tells) failureToast('')(failure)
    }
    asking.value = false
  }
  return { entry, asking, failed, load }
}
