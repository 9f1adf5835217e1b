import { cancelToPreStep } from '@/api/workflow'
import { isOutcomeUnknown } from '@/shell/http'
import {
  decide,
  readStep,
  staleOrder,
  workflowOf,
  type DecisionName,
  type Particulars,
  type Step,
} from './step'

type HasMoved = () => Promise<boolean>

const isSameStep = (one: Step, other?: Step) =>
  one.id === other?.id && one.currentStep?.workflowNodeCode === other?.currentStep?.workflowNodeCode

/**
 * Sends the decisions of one screen about its order. A second try, after a failure, decides the same workflow step as
 * the first and never a later one. Once the order has left that step, nobody can tell whose decision has moved it: then
 * the answer is `staleOrder`. A step without an id could not be read, and is left to the servers at each try.
 */
export function createDecisions() {
  let firstStep: Step | undefined
  /** Tells whether the order has left its step; undefined until a request may have moved it. */
  let hasMoved: HasMoved | undefined

  const isStale = async () => !!(await hasMoved?.())

  async function send(request: () => Promise<string>, check?: HasMoved): Promise<string> {
    try {
      const notice = await request()
      hasMoved = async () => true
      return notice
    } catch (failure) {
      if (isOutcomeUnknown(failure)) hasMoved ??= check
      throw failure
    }
  }

  return {
    /** Whether the order has moved on since an earlier try; asks the server only when that is in doubt. */
    isStale,

    /** Sends a decision and gives the notice for the user. `findStep` isn't called once the order has moved on. */
    async decide(name: DecisionName, findStep: () => Step | Promise<Step>, own?: Particulars) {
      if (await isStale()) return staleOrder
      const step = await findStep()
      if (firstStep && !isSameStep(firstStep, step)) return staleOrder
      if (step.id) firstStep = step
      const hasLeft = async () => !isSameStep(step, await readStep(step.orderId, step.workflow))
      return send(() => decide(step, name, own), step.id ? hasLeft : undefined)
    },

    /**
     * Takes the order back to its previous step. The request names no step: when its answer is lost, only the order's
     * status tells whether it has arrived.
     */
    async withdraw(
      orderId: string,
      type: string,
      reason: string,
      hasOtherStatus: HasMoved,
      request = cancelToPreStep,
    ) {
      if (await isStale()) return staleOrder
      return send(() => request(orderId, workflowOf(type), reason).then(() => '撤回成功'), hasOtherStatus)
    },
  }
}

export type Decisions = ReturnType<typeof createDecisions>
