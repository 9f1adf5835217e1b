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
 * The decisions of one screen about its order. A second try goes to the step of the first, never to a later one.
 * Once the order has left that step nobody can tell whose decision has moved it: the answer is `staleOrder` then.
 */
export function createDecisions() {
  let firstStep: Step | undefined
  /** Known since a request went out that may have moved the order. */
  let hasMoved: HasMoved | undefined

  const isStale = async () => !!(await hasMoved?.())

  async function send(request: () => Promise<string>, check: HasMoved): Promise<string> {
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

    /** Gives the text that tells what came of it. `findStep` runs only while the order stands where it stood. */
    async decide(name: DecisionName, findStep: () => Step | Promise<Step>, own?: Particulars) {
      if (await isStale()) return staleOrder
      const step = await findStep()
      if (firstStep && !isSameStep(firstStep, step)) return staleOrder
      if (step.id) firstStep = step
      return send(
        () => decide(step, name, own),
        async () => !isSameStep(step, await readStep(step.orderId, step.workflow)),
      )
    },

    /** Takes the order back to its previous step. The request names no step: only the order's status can tell. */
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
