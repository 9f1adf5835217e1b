import { $api } from '@/shell/http'
import type { ResourceItem } from './resource'

/** An exception feedback or an appointment of an order. */
export interface FeedbackEntry {
  id?: string | null
  createdAt?: string | null
  operatorName?: string | null
  /** 1, 7, 8 new date; 2, 9 wait; 3, 5, 10 closing asked for; 4 call; 6 another visit; 11 follow-up */
  appointStatus?: number | null
  /** 2: made by customer service. */
  appointSource?: number | null
  nextContactTime?: string | null
  installConditionDate?: string | null
  failText?: string | null
  applyReason?: string | null
  remark?: string | null
  changeRemark?: string | null
  auditInfo?: FeedbackAudit | null
  resourcesList?: ResourceItem[] | null
}

export interface FeedbackAudit {
  auditTime?: string | null
  auditName?: string | null
  /** 0 refused, 1 passed, 2 withdrawn */
  auditStatus?: number | null
  remark?: string | null
}

export { getFeedback, getOrderStatus } from './firstRequests'

/** An exception feedback as it is sent. The order's time and place always go along, changed or not. */
export interface NewFeedback {
  appCode?: string | null
  workOrderId: string
  /** 1 new date, 2 wait, 3 closing, 6 another visit */
  appointStatus: number
  appointTime?: string | null
  orderTime?: string | null
  nextContactTime: string | null
  failCode?: string | null
  failText?: string | null
  proCode?: string | null
  proName?: string | null
  cityCode?: string | null
  cityName?: string | null
  areaCode: string
  areaName: string
  installAddress?: string | null
  remark: string
  resourcesList: ResourceItem[]
}

/** Source 3 is this app. */
export const addFeedback = (entry: NewFeedback) =>
  $api.post<unknown>('Appointment/AddAppointment', { ...entry, appointSource: 3 })

/** Withdraws a feedback that nobody has decided on yet. */
export const withdrawFeedback = (appointmentId: string | undefined | null, remark: string) =>
  $api.post<unknown>('Appointment/TimeUpLogCancel', { appointmentId, auditStatus: 2, remark })

/** The ids of the clients whose orders can't be moved to another city. */
export const getBoundCustomers = async (): Promise<string[]> => {
  const reply = await $api.get<{ customerId?: string | null } | null>('Appointment/GetAppRevBanCustomerId')
  return reply?.customerId?.split(',') ?? []
}

/** Whether a feedback on a client's order may ask for another visit. */
export const allowsAnotherVisit = (customerId?: string | null) =>
  $api.get<unknown>('Appointment/GetIsComeAgainCust', { customerId })
