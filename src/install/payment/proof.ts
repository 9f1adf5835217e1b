import { shallowRef } from 'vue'
import { checkPayment, submitPayment } from '@/api/payment'
import type { ResourceItem } from '@/api/resource'
import { createDecisions } from '@/order/workflow/decisions'
import { readStep, workflowOf, type Step } from '@/order/workflow/step'
import { isOutcomeUnknown } from '@/shell/http'

/** Submits the pictures that prove a payment made elsewhere, only once, and moves the order on to its next step. */
export function createProof(id: string, orderType: string) {
  const decisions = createDecisions()
  /** The pictures that the server has stored. When they are set, a new try only has to move the order on. */
  const entered = shallowRef<ResourceItem[]>()
  /** Pictures that were sent, but nobody knows whether they have arrived. */
  let inDoubt: ResourceItem[] | undefined
  /** When the step can't be read, the servers are only told which order has been paid. */
  const noStep: Step = { orderId: id, workflow: workflowOf(orderType), handlingStatuses: [] }
  /**
   * The step that the payment completes. Read only once: neither a new try nor a late one may complete the next step.
   * So it is `noStep` once the servers may have moved the order on without being told a step, until they refuse to.
   */
  let step: Step | undefined
  async function findStep() {
    if (step) return
    const found = await readStep(id, orderType).catch(() => undefined)
    step ??= found
  }

  /** Gives the pictures that the server has stored; undefined when the customer has paid by code meanwhile. */
  async function enter(collect: () => Promise<ResourceItem[]>): Promise<ResourceItem[] | undefined> {
    if (await checkPayment(id)) return inDoubt
    const photos = await collect()
    try {
      await submitPayment(id, orderType, photos)
      return photos
    } catch (failure) {
      if (isOutcomeUnknown(failure)) inDoubt = photos
      throw failure
    }
  }

  async function complete() {
    const paid = step ?? noStep
    const own = paid === noStep ? { remark: undefined } : {}
    try {
      return await decisions.decide('completePayment', () => paid, own)
    } catch (failure) {
      if (isOutcomeUnknown(failure)) step = paid
      else if (step === noStep) step = undefined
      throw failure
    }
  }

  return {
    entered,
    /** Call this when the screen opens. Without an answer the step is read again at the next `handIn`. */
    findStep,
    /**
     * Gives the text for the user; undefined when the customer has paid by code meanwhile. `collect` is called just
     * before the pictures are sent.
     */
    async handIn(collect: () => Promise<ResourceItem[]>): Promise<string | undefined> {
      await findStep()
      entered.value ??= await enter(collect)
      return entered.value && complete()
    },
  }
}
