import { ref, shallowRef } from 'vue'
import { getFeedback, type FeedbackEntry } from '@/api/appointments'

/** The newest feedback of an order; a failed question hides nothing that is shown already. */
export function useLatestFeedback(orderId: string) {
  const entry = shallowRef<FeedbackEntry>()
  const failed = ref(false)

  async function load() {
    failed.value = false
    try {
      const entries = await getFeedback(orderId)
      if (Array.isArray(entries)) entry.value = entries[0]
    } catch {
      failed.value = true
    }
  }
  return { entry, failed, load }
}
