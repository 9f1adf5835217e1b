import { ref, shallowRef } from 'vue'
import { getOrderStatus } from '@/api/appointments'
import { getResourceRules } from '@/api/configuration'
import { readOrder } from '@/api/install/orders'
import type { OrderRecord } from '@/api/install/orderRecord'

/** The order with what stands beside its record: whether it is closed, and what is to be photographed. */
export function useOrder(id: string, openedAs: string) {
  const order = shallowRef<OrderRecord>()
  const closed = ref(false)
  const photoHint = ref('')

  async function load() {
    const status = await getOrderStatus(id)
    if (status?.closeStatusName) closed.value = true
    const answer = await readOrder(openedAs, id)
    if (!answer?.workOrderInfo) return
    order.value = answer
    void readHint(answer)
  }

  async function readHint(of: OrderRecord) {
    const rules = await getResourceRules(of).catch(() => null)
    photoHint.value = rules?.[0]?.remindContent ?? ''
  }

  return { order, closed, photoHint, load }
}
