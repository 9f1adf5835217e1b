import { $api } from '@/shell/http'
import type { Sparse } from './orders'

/** Somebody urges an order on. */
export type Reminder = Sparse<{
  reminderType: string
  reason: string
  remark: string
  /** It has been answered, with `content`. */
  tag: boolean
  content: string
}>

export const getReminder = (workOrderId: string) =>
  $api.get<Reminder | null>('CarAgentOrder/GetReminderInfo', { workOrderId })

export const replyToReminder = (workOrderId: string, content: string) =>
  $api.post<unknown>('CarAgentOrder/ReminderReply', { workOrderId, content })
