import { ref } from 'vue'
import type { OrderRecord } from '@/api/install/orderRecord'

const unpaid = [0, 5]

/**
 * The order that a form edits. What the user enters while the servers answer counts for more than their answer.
 * `arrived` completes each record that comes from them.
 */
export function useEditedOrder(arrived: (order: OrderRecord) => void) {
  const order = ref<OrderRecord>()
  let stored = ''

  /** All that can have been entered; what is paid is none of it. */
  const entries = () => JSON.stringify({ ...order.value, workFeeInfo: undefined })
  const hasUnsaved = () => !!order.value && entries() !== stored
  const settle = () => void (stored = entries())

  function show(fresh: OrderRecord) {
    const known = order.value?.workFeeInfo
    const told = fresh.workFeeInfo
    // The answer may have left before the payment came in.
    if (known?.payStatus === 1 && told && unpaid.includes(told.payStatus ?? 0))
      Object.assign(told, { payStatus: 1, price: known.price })
    order.value = fresh
    arrived(order.value)
    settle()
  }

  /** Asks for the order anew, unless that would take entries away; tells whether it has come. */
  async function load(read: () => Promise<OrderRecord | null>): Promise<boolean> {
    if (hasUnsaved()) return false
    const before = entries()
    const fresh = await read()
    if (!fresh?.workOrderInfo || entries() !== before) return false
    show(fresh)
    return true
  }

  /** Sends the order; tells whether it was refused because somebody else has edited it meanwhile. */
  async function send(
    post: (order: OrderRecord) => Promise<Partial<OrderRecord> | null>,
    takesReply = false,
  ): Promise<boolean> {
    const sent = entries()
    const reply = await post(order.value!)
    if (reply?.edited) return true
    stored = sent
    if (takesReply && reply?.workOrderInfo && entries() === sent) show(reply as OrderRecord)
    return false
  }

  return { order, load, send, settle, hasUnsaved }
}
