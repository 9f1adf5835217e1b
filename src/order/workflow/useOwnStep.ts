import { addOperators, addSelfAsActor } from '@/api/operators'
import { currentUser } from '@/api/people'
import { closePage } from '@/shell/screen/exits'
import { stopped } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { createChain } from './chain'
import { offers, readStep, workflowOf, type DecisionName, type Step } from './step'

type JoinRequest = 'actor' | 'operator' | 'step'

interface StepRules {
  /** What the step must allow; left out, any way of passing it will do. */
  decision?: DecisionName
  /** Said to a user without the right on the step. */
  noRight: string
  /** Said when the step doesn't allow the decision. */
  noOutcome: string
  /**
   * For a user who comes from the list of his area: without the right he is not sent away, and joins the step before
   * he acts. The session keeps that under this key.
   */
  joinFlag?: { key: string; value: string }
  /** Tells which request of the joining has failed; left out, the action ends without a word of its own. */
  joinFailed?: Record<JoinRequest, (failure: unknown) => void>
}

/**
 * The step on which a screen acts: the one at which the order stood when the screen opened, so that nothing hits a
 * later one. Whoever may not act on it is told so, and the page closes. An order without a running step refuses nobody.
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
    /** Sends the user away for a reason of the screen's own. */
    refuse,
    /** The step's actors have changed. */
    forget,

    /** Waits for the check; false when the user has been sent away. Fails when the step can't be read. */
    async admits(): Promise<boolean> {
      await read()
      return !refused
    },

    /** Inside an action: makes the user an actor where he has to be, and gives the step as it then stands. */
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
