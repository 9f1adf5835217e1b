import { checkPayment, submitPayment } from '@/api/payment'
import type { ResourceItem } from '@/api/resource'
import { getWorkFlowCode } from '@/order/orderTypes'
import { createChain } from '@/order/workflow/chain'
import { createDecision, readStep, type Step } from '@/order/workflow/step'
import { isUnanswered } from '@/shell/http'

/**
 * Enters a payment that was made elsewhere and moves the order on. Whatever fails or gets lost on the way, a
 * repetition enters the same pictures only once.
 */
export function createProof(id: string, orderType: string) {
  const chain = createChain()
  const decide = createDecision('completePayment')
  /** The pictures that went out with a payment which nobody refused. */
  let entered = ''
  /** The step as it was found when the screen opened. */
  let found: Promise<Step | undefined> | undefined

  /** False when the customer has paid by code meanwhile. */
  async function enter(photos: ResourceItem[]): Promise<boolean> {
    const before = entered
    const now = JSON.stringify(photos)
    if (await checkPayment(id)) {
      if (!before) return false
      // Its answer was lost, but the payment has arrived.
      if (before === now) return true
    }
    entered = now
    try {
      await submitPayment(id, orderType, photos)
    } catch (failure) {
      if (!isUnanswered(failure)) entered = before
      throw failure
    }
    return true
  }

  async function presentStep(): Promise<Step> {
    const early = found
    found = undefined
    const workflow = getWorkFlowCode(orderType) ?? orderType
    return (await early) ?? (await readStep(id, orderType)) ?? { orderId: id, workflow, handlingStatuses: [] }
  }

  return {
    findStep: () => void (found = readStep(id, orderType).catch(() => undefined)),
    /** Gives the text that tells what came of it; nothing when the customer has paid by code meanwhile. */
    async handIn(photos: ResourceItem[]): Promise<string | undefined> {
      chain.begin(photos)
      return (await chain.once('payment', () => enter(photos))) ? decide(presentStep) : undefined
    },
  }
}
