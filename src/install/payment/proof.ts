import { shallowRef } from 'vue'
import { checkPayment, submitPayment } from '@/api/payment'
import type { ResourceItem } from '@/api/resource'
import { createDecisions } from '@/order/workflow/decisions'
import { readStep, workflowOf, type Step } from '@/order/workflow/step'
import { isOutcomeUnknown } from '@/shell/http'

/** Enters a payment that was made elsewhere, once, and moves the order on. */
export function createProof(id: string, orderType: string) {
  const decisions = createDecisions()
  /** The pictures of the payment that the server has taken. From then on only the order is left to move. */
  const entered = shallowRef<ResourceItem[]>()
  /** The pictures of a payment that may have arrived. */
  let inDoubt: ResourceItem[] | undefined
  /** The one that the payment completes, and no later one. */
  let step: Step | undefined

  /** Gives the pictures that the server has; nothing when the customer has paid by code meanwhile. */
  async function enter(photos: ResourceItem[]): Promise<ResourceItem[] | undefined> {
    if (await checkPayment(id)) return inDoubt
    try {
      await submitPayment(id, orderType, photos)
      return photos
    } catch (failure) {
      if (isOutcomeUnknown(failure)) inDoubt = photos
      throw failure
    }
  }

  const noStep: Step = { orderId: id, workflow: workflowOf(orderType), handlingStatuses: [] }

  return {
    entered,
    /** Gives the text that tells what came of it; nothing when the customer has paid by code meanwhile. */
    async handIn(photos: ResourceItem[]): Promise<string | undefined> {
      step ??= await readStep(id, orderType)
      entered.value ??= await enter([...photos])
      return entered.value && decisions.decide('completePayment', () => step ?? noStep)
    },
  }
}
