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

/** A closed order has the name of its closing state. */
export const getOrderStatus = (id: string) =>
  $api.get<{ closeStatusName?: string } | null>('Appointment/GetWorkorderinfoById', { id })

/** Newest first. */
export const getFeedback = (id: string) =>
  $api.get<FeedbackEntry[] | null>('Appointment/GetApppointmentListById', { id })
