import { $api } from '@/shell/http'
import type { Operator } from './operators'

/** The step at which an order stands, and what the signed-in user may do with it. */
export interface RuntimeItem {
  id?: string | null
  /** Whether the user may decide about the step. ("Auit" is the servers' spelling.) */
  isAllowUserAuit?: boolean | null
  currentStep?: { workflowNodeCode?: string | null } | null
  currentActor?: { id?: string | null; originName?: string | null } | null
  /** The outcomes that the step allows; absent when the order has no running step. */
  handlingStatuses?: { handlingStatusType?: string | null; code?: string | null }[] | null
}

/** A decision about a step. Each kind of decision sends only some of these fields. */
export interface AuditEntity {
  targetEntityId: string
  workflowItemCode: string
  runtimeItemId?: string | null
  isAudit?: boolean | null
  runtimeActorId?: string | null
  originName?: string | null
  stepNodeCode?: string | null
  statusCode?: string | null
  /** 1 passes, 0 declines. */
  auditStatus?: 0 | 1 | null
  remark?: string | null
  workStatus?: number | null
  isShow?: true
}

export interface Actor {
  id?: string | null
  userId?: string | null
  fullName?: string | null
  loginName?: string | null
  /** Who had the step before this actor took it over. */
  originName?: string | null
  reason?: string | null
  createdAt?: string | null
  remark?: string | null
}

/** One entry of an order's workflow log. */
export interface Activity {
  stepType?: string | null
  /** PROCESSING and SUSPENDED: still waiting; DECLINED: refused; any other: done. */
  status?: string | null
  message?: string | null
  messageType?: string | null
  createdAt?: string | null
  remark?: string | null
  fullName?: string | null
  loginName?: string | null
  /** On a reassignment: who had the step before. */
  originName?: string | null
  actors?: Actor[] | null
}

export interface CloseInfo {
  closedAt?: string | null
  closePersonName?: string | null
  closeReasonName?: string | null
  remark?: string | null
}

const stepOf = (targetEntityId: string, workflowItemCode: string) => ({ targetEntityId, workflowItemCode })

export const getRuntimeItem = (orderId: string, workflow: string) =>
  $api.get<RuntimeItem | null>('WorkflowRuntime/GetRuntimeItem', stepOf(orderId, workflow))

export const audit = (entity: AuditEntity) => $api.post<unknown>('WorkflowRuntime/Audit', entity)

/** Answers 1 when the order's status no longer allows the decision. */
export const auditByCheck = (entity: AuditEntity) => $api.post<unknown>('Order/WorkflowAuditByCheck', entity)

export const cancelToPreStep = (orderId: string, workflow: string, remark: string) =>
  $api.post<unknown>('WorkflowRuntime/CancelToPreStep', { ...stepOf(orderId, workflow), remark })

export const getCurrentStepActors = (orderId: string, workflow: string) =>
  $api.get<Actor[] | null>('WorkflowRuntime/GetCurrentStepActors', stepOf(orderId, workflow))

export interface StepActor {
  /** The id of this entry, not of the user. */
  id: string
  userId: string
  fullName: string
  loginName: string
  /** Who acts in this user's place. */
  agentActor?: { fullName: string; loginName: string } | null
}

/** The users to whom the step was given, each with the `agentActor` who stands in for him now. */
export const getCurrentStepOriginActors = (orderId: string, workflow: string) =>
  $api.get<StepActor[] | null>('WorkflowRuntime/GetCurrentStepOriginActors', stepOf(orderId, workflow))

/** Hands the step from one of its actors to somebody else. */
export const assignOperator = (
  orderId: string,
  workflow: string,
  orignActorId: string,
  { id, name, loginName }: Operator,
  reason: string,
) =>
  $api.post<unknown>('WorkflowRuntime/AssignOperator', {
    ...stepOf(orderId, workflow),
    orignActorId,
    agentUserId: id,
    agentName: name,
    agentLoginName: loginName,
    reason,
  })

export const getWorkflowActivities = (orderId: string, workflow: string) =>
  $api.get<Activity[] | null>('WorkflowRuntime/GetWorkflowActivities', stepOf(orderId, workflow))

/** The steps of an order that was entered after the work had been done: such an order has no workflow log. */
export const getActivityView = (workOrderId: string) =>
  $api.get<Activity[] | null>('InstallOrder/GetActivityView', { workOrderId })

export const getCloseMsgInfo = (id: string) => $api.get<CloseInfo | null>('Order/GetCloseMsgInfo', { id })

/** True while an overhaul's acceptance can be taken back: until the order has been passed on to other systems. */
export const checkOverhaulIsLock = (id: string) =>
  $api.get<boolean | null>('OverhaulOrder/CheckOverhaulIsLock', { id })

/** `data` false: the order's photos were refused, and must be handed in again outside this app. */
export const verifyCanCorrect = (workOrderId: string) =>
  $api.get<{ data?: boolean | null } | null>('MultipleOrder/VerifyQIRejectCanCorrect', { workOrderId })

/** Whether this user may correct the order: a number above 0. */
export const validUserRolesByWrong = (orderId: string) =>
  $api.get<{ data?: number | null } | null>('User/ValidUserRolesByWrong', { orderId })
