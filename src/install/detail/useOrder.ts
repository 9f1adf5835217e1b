import { markRaw, ref } from 'vue'
import { getOrderStatus } from '@/api/appointments'
import { getResourceRules } from '@/api/configuration'
import { readOrder } from '@/api/install/orders'
import type { OrderRecord } from '@/api/install/orderRecord'

/** Loads the order, whether it is closed, and the hint about what is to be photographed. */
export function useOrder(id: string, openedAs: string) {
  const closed = ref(false)
  const photoHint = ref('')

  async function load() {
    const status = await getOrderStatus(id)
    if (status?.closeStatusName) closed.value = true
    const answer = await readOrder(openedAs, id)
    if (!answer?.workOrderInfo) return
    // `readOrder` can't tell the type of a partner's order; the detail is opened with the order's own.
    answer.workOrderInfo.orderType ??= openedAs
    void readHint(answer)
    // The detail never writes into the record, and opens faster when Vue doesn't make it reactive.
    return markRaw(answer)
  }

  async function readHint(of: OrderRecord) {
    const rules = await getResourceRules(of).catch(() => null)
    photoHint.value = rules?.[0]?.remindContent ?? ''
  }

  return { closed, photoHint, load }
}
