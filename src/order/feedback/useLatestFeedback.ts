import { ref, shallowRef } from 'vue'
import { getFeedback, type FeedbackEntry } from '@/api/appointments'
import { failureToast } from '@/shell/http'

/**
 * The newest feedback of an order. After a failed request the former one stays in place. `tells`: a toast gives the
 * reason of a failure. `find`: another request, for a line that stores its feedback elsewhere.
 */
export function useLatestFeedback(orderId: string, { tells = false, find = getFeedback } = {}) {
  const entry = shallowRef<FeedbackEntry>()
  const asking = ref(false)
  /** The last request has failed; stays true while it is repeated. */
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
