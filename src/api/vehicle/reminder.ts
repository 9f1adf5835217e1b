import { $api } from '@/shell/http'
import type { Sparse } from './orders'

/** Somebody asks to have an order dealt with soon. */
export type Reminder = Sparse<{
  reminderType: string
  reason: string
  remark: string
  /** True: the reminder has been answered, with `content`. */
  tag: boolean
  content: string
}>

export const getReminder = (workOrderId: string) =>
  $api.get<Reminder | null>('CarAgentOrder/GetReminderInfo', { workOrderId })

export const replyToReminder = (workOrderId: string, content: string) =>
  $api.post<unknown>('CarAgentOrder/ReminderReply', { workOrderId, content })
