import { addOperators, addSelfAsActor } from '@/api/operators'
import type { OrderRecord } from '@/api/install/orderRecord'
import { isUnassigned } from '@/api/workStatus'
import { createChain } from '@/order/workflow/chain'
import { offers, readStep, type Step } from '@/order/workflow/step'
import { closePage } from '@/shell/screen/exits'
import { stopWith } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { text, useQuery } from '@/shell/router/useQuery'
import { myself } from './takenOrder'
import type { Variant } from './variants'

/**
 * The step that the user is about to decide: the one at which the order stood when the screen opened, so that a
 * decision can't hit a later one. Whoever may not decide is sent away.
 */
export function useOwnStep({ workOrderInfo: order }: OrderRecord, variant: Variant) {
  const { id, orderType, workStatus, deleted } = order
  const { areaOrder, type } = useQuery({ areaOrder: text, type: text })
  /** Whoever looks after an area may decide about its orders without a right on the step, after joining it. */
  const fromArea = !!areaOrder || type === '1'

  let asked: Promise<Step | undefined> | undefined
  const forget = () => (asked = undefined)

  /** Asked for once; again only when no answer came, or after `forget`. */
  function read() {
    if (!asked) {
      asked = readStep(id, orderType)
      asked.catch(forget)
    }
    return asked
  }

  function refusal(step?: Step): string | undefined {
    if (!step) return undefined
    if (!step.isAllowUserAuit) return fromArea ? undefined : '权限校验，无权操作'
    return offers(step, variant.name) ? undefined : variant.noOutcome
  }

  const leave = useLeave()

  async function enter() {
    if (deleted) leave(closePage(), variant.closed)
    else if (!isUnassigned(workStatus)) leave(closePage(), variant.notWaiting)
    const step = await read().catch(() => undefined)
    const refused = refusal(step)
    if (refused) leave(closePage(), refused)
    else if (step && !step.isAllowUserAuit) sessionStorage.setItem(variant.joinKey, 'false')
  }
  void enter()

  const joining = createChain()

  /** The step, ready for a decision: whoever has no right on it joins it first. */
  async function joined(): Promise<Step | undefined> {
    const step = await read()
    if (!step || !fromArea || sessionStorage.getItem(variant.joinKey) !== 'false') return step
    await joining
      .once('actor', () => addSelfAsActor(id, step.workflow, myself()))
      .catch(stopWith('添加工作流待办人失败,'))
    await joining
      .once('operator', () => addOperators(order, [myself()], { Retain: true }))
      .catch(stopWith('添加工单待办人失败,'))
    const now = await readStep(id, orderType).catch(() => undefined)
    return now && { ...now, handlingStatuses: step.handlingStatuses }
  }

  return { read, forget, refusal, joined }
}
