// Handing an order, or its current step, to somebody else.
import { $api } from '@/shell/http'
import type { Person } from '../people'

export const reassignInstitution = (workOrderId: string, institutionCode: string) =>
  $api.post<unknown>('GeneralOrderForm/ReassignmentInstitutional', { workOrderId, institutionCode })

export const getWorkflowCodeByOrderType = async (orderType?: string) =>
  (await $api.get<{ code?: string | null } | null>('Common/GetWorkflowCodeByOrderType', { orderType }))?.code

export interface FoundUser extends Person {
  departName?: string | null
}

export const findUsers = async (strName: string) =>
  (await $api.get<FoundUser[] | null>('Common/FindUserList', { strName, sourcesType: '1' })) ?? []

export interface Assignment {
  targetEntityId: string
  workflowItemCode: string
  /** The `id` of the `StepActor` who gives the step up. ("orign" is the servers' spelling.) */
  orignActorId: string
  reason: string
  agentLoginName: string | null
  agentName: string
  agentUserId: string
}

/** The answer says whether the step was handed over. */
export const assignActor = (assignment: Assignment) =>
  $api.post<unknown>('WorkflowRuntime/AssignActor', assignment)
