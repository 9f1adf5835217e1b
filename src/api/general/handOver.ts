// Giving an order, or its step, into other hands.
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
  /** The servers' spelling. */
  orignActorId: string
  reason: string
  agentLoginName: string | null
  agentName: string
  agentUserId: string
}

/** Answers whether it was done. */
export const assignActor = (assignment: Assignment) =>
  $api.post<unknown>('WorkflowRuntime/AssignActor', assignment)
