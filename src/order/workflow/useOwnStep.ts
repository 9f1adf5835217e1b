import { addOperators, addSelfAsActor } from '@/api/operators'
import { currentUser } from '@/api/people'
import { closePage } from '@/shell/screen/exits'
import { stopped } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { createChain } from './chain'
import { offers, readStep, workflowOf, type DecisionName, type Step } from './step'

type JoinRequest = 'actor' | 'operator' | 'step'

interface StepRules {
  /** The decision that the step must allow; by default any that passes the step will do. */
  decision?: DecisionName
  /** The notice for a user who may not act on the step. */
  noRight: string
  /** The notice when the step doesn't allow the decision. */
  noOutcome: string
  /**
   * For a user who comes from the list of his area's orders: he may stay without the right on the step, and `join`
   * makes him one of its actors before he acts. This entry in `sessionStorage` remembers that he has to join.
   */
  joinFlag?: { key: string; value: string }
  /** Reports the failure of each request that `join` sends; without this the action ends silently. */
  joinFailed?: Record<JoinRequest, (failure: unknown) => void>
}

/**
 * The workflow step on which a screen acts: the one at which the order stood when the screen opened, so that no
 * decision hits a later step. A user who may not act on it gets a notice, and the page closes. Nobody is refused when
 * the order has no running step.
 */
export function useOwnStep({ decision, noRight, noOutcome, joinFlag, joinFailed }: StepRules) {
  const leave = useLeave()
  const joining = createChain()
  let order: { id: string; appCode?: string | null }
  let workflow: string
  let reading: Promise<Step | undefined> | undefined
  let refused = false

  const forget = () => void (reading = undefined)

  function refuse(text: string) {
    refused = true
    leave(closePage(), text)
  }

  function judge(step?: Step) {
    if (!step) return
    if (step.isAllowUserAuit) {
      if (!offers(step, decision)) refuse(noOutcome)
    } else if (joinFlag) sessionStorage.setItem(joinFlag.key, joinFlag.value)
    else refuse(noRight)
  }

  /** Read once; again only after a failure, or after `forget`. */
  function read() {
    if (!reading) {
      reading = readStep(order.id, workflow)
      reading.then(judge, forget)
    }
    return reading
  }

  const stopAt =
    (request: JoinRequest) =>
    (failure: unknown): never => {
      joinFailed?.[request](failure)
      throw stopped
    }

  return {
    /** Reads the step and checks the user's right. `type`: the order's type, or the code of its workflow. */
    enter(entered: typeof order, type: string) {
      order = entered
      workflow = workflowOf(type)
      void read()
    },
    /** Shows this notice and closes the page: for reasons that only the screen knows. */
    refuse,
    /** Call when the step's actors have changed, so that the step is read again. */
    forget,

    /** Waits for the check; false when the user has been sent away. Fails when the step can't be read. */
    async admits(): Promise<boolean> {
      await read()
      return !refused
    },

    /** Call inside an action: makes the user one of the step's actors if he has to join, and gives the step. */
    async join(): Promise<Step | undefined> {
      const step = await read().catch(() => undefined)
      if (refused) throw stopped
      if (!joinFlag || sessionStorage.getItem(joinFlag.key) !== joinFlag.value) return step
      const me = currentUser()
      await joining.once('actor', () => addSelfAsActor(order.id, workflow, me)).catch(stopAt('actor'))
      await joining
        .once('operator', () => addOperators(order, [me], { Retain: true }))
        .catch(stopAt('operator'))
      const joined = await readStep(order.id, workflow).catch(stopAt('step'))
      return joined && step && { ...joined, handlingStatuses: step.handlingStatuses }
    },
  }
}

export type OwnStep = ReturnType<typeof useOwnStep>
