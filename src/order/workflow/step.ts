import { audit, auditByCheck, getRuntimeItem, type AuditEntity, type RuntimeItem } from '@/api/workflow'
import { getWorkFlowCode } from '../orderTypes'

/** The step at which an order stands, with what is needed to decide about it. */
export interface Step extends RuntimeItem {
  orderId: string
  workflow: string
  handlingStatuses: NonNullable<RuntimeItem['handlingStatuses']>
}

/** The workflow code of an order type. A workflow code is given back as it is. */
export const workflowOf = (type: string) => getWorkFlowCode(type) ?? type

/** Reads the order's current step, right before a decision; undefined when no step is running. */
export async function readStep(orderId: string, type: string): Promise<Step | undefined> {
  const workflow = workflowOf(type)
  const item = await getRuntimeItem(orderId, workflow)
  if (!item?.handlingStatuses) return undefined
  return { ...item, handlingStatuses: item.handlingStatuses, orderId, workflow }
}

interface StepAction {
  /** Sent to the endpoint that checks the order's status first; that one takes no outcome. */
  checked?: true
  outcome?: 'ACCEPTED' | 'DECLINED'
  /** True: only the outcome `RECEIVE`, with which the user takes the order himself. False: only other outcomes. */
  receive?: boolean
  auditStatus?: 0 | 1
  remark?: string
  isShow?: true
  done: string
}

const table = <Name extends string>(rows: Record<Name, StepAction>) => rows

/** What each decision about a step sends; a key that a row leaves out isn't sent. */
const STEP_ACTIONS = table({
  acceptAssigned: { checked: true, auditStatus: 1, remark: '分派后接单通过', done: '操作成功' },
  rejectAssigned: { checked: true, auditStatus: 0, done: '操作成功' },
  cancelAcceptance: { outcome: 'DECLINED', auditStatus: 0, done: '取消接单成功' },
  submitCorrection: { outcome: 'ACCEPTED', auditStatus: 1, remark: '通过', done: '提交成功' },
  dispatch: { outcome: 'ACCEPTED', receive: false, remark: '分派通过', isShow: true, done: '工单分派成功' },
  accept: {
    outcome: 'ACCEPTED',
    receive: true,
    remark: '直接接单通过',
    isShow: true,
    done: '工单接单，流程审核成功',
  },
  completePayment: { outcome: 'ACCEPTED', remark: '支付完成', done: '提交成功' },
})

function chosenStatus({ handlingStatuses }: Step, { outcome, receive }: Partial<StepAction>) {
  return handlingStatuses.find(
    ({ handlingStatusType, code }) =>
      handlingStatusType === outcome && (receive === undefined || receive === (code === 'RECEIVE')),
  )?.code
}

export type DecisionName = keyof typeof STEP_ACTIONS

/** What a screen adds to a decision. */
export type Particulars = Pick<AuditEntity, 'remark' | 'workStatus'>

/** Whether the step allows a decision; without a name, whether it can be passed in any way. */
export const offers = (step: Step, name?: DecisionName) =>
  !!chosenStatus(step, name ? STEP_ACTIONS[name] : { outcome: 'ACCEPTED' })

/** Shown in place of a success when the order has moved on since the screen loaded it. The screen then ends. */
export const staleOrder = '当前工单状态异常，请稍后刷新列表重试！'

/**
 * Decides about a step and gives the text that tells the user what came of it. The record is made anew each
 * time: a decision must not carry the actor or the outcome of an earlier one.
 */
export async function decide(step: Step, name: DecisionName, own: Particulars = {}): Promise<string> {
  const action = STEP_ACTIONS[name]
  const entity: AuditEntity = {
    targetEntityId: step.orderId,
    workflowItemCode: step.workflow,
    runtimeItemId: step.id,
    isAudit: step.isAllowUserAuit,
    runtimeActorId: step.currentActor?.id,
    originName: step.currentActor?.originName,
    stepNodeCode: step.currentStep?.workflowNodeCode,
    statusCode: action.outcome && chosenStatus(step, action),
    auditStatus: action.auditStatus,
    remark: action.remark,
    isShow: action.isShow,
    ...own,
  }
  if (!action.checked) await audit(entity)
  else if ((await auditByCheck(entity)) === 1) return staleOrder
  return action.done
}
