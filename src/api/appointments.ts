import { $api } from '@/shell/http'
import type { ResourceItem } from './resource'

/** An exception feedback or an appointment of an order. */
export interface FeedbackEntry {
  id?: string
  createdAt?: string
  operatorName?: string
  /** 1 and 8 new date, 2 and 9 wait, 3, 5 and 10 closing asked for, 4 call, 6 another visit */
  appointStatus?: number
  /** 2: made by customer service. */
  appointSource?: number
  nextContactTime?: string
  failText?: string
  applyReason?: string
  remark?: string
  changeRemark?: string
  auditInfo?: FeedbackAudit | null
  resourcesList?: ResourceItem[]
}

export interface FeedbackAudit {
  auditTime?: string
  auditName?: string
  /** 0 refused, 1 passed, 2 withdrawn */
  auditStatus?: number
  remark?: string
}

export { getFeedback, getOrderStatus } from './firstRequests'

/** An exception feedback as it is sent. Time and place are the order's, also when they stay as they are. */
export interface NewFeedback {
  appCode?: string
  workOrderId: string
  /** 1 new date, 2 wait, 3 closing, 6 another visit */
  appointStatus: number
  appointTime?: string
  orderTime?: string
  nextContactTime: string | null
  failCode?: string
  failText?: string
  proCode?: string
  proName?: string
  cityCode?: string
  cityName?: string
  areaCode: string
  areaName: string
  installAddress?: string
  remark: string
  resourcesList: ResourceItem[]
}

/** Source 3 is this app. */
export const addFeedback = (entry: NewFeedback) =>
  $api.post<unknown>('Appointment/AddAppointment', { ...entry, appointSource: 3 })

/** Takes back what nobody has decided yet. */
export const withdrawFeedback = (appointmentId: string | undefined, remark: string) =>
  $api.post<unknown>('Appointment/TimeUpLogCancel', { appointmentId, auditStatus: 2, remark })

/** The clients whose orders stay in their city. */
export const getBoundCustomers = async (): Promise<string[]> => {
  const reply = await $api.get<{ customerId?: string } | null>('Appointment/GetAppRevBanCustomerId')
  return reply?.customerId?.split(',') ?? []
}

/** Whether a client pays for another visit. */
export const allowsAnotherVisit = (customerId?: string) =>
  $api.get<unknown>('Appointment/GetIsComeAgainCust', { customerId })
