import type { FeedbackEntry } from '@/api/appointments'
import { statusIn, WorkStatus } from '@/api/workStatus'

const { awaitingPayment, awaitingDispatch, awaitingAcceptance, returned, inProgress } = WorkStatus
const isBeforeResult = statusIn(awaitingPayment, awaitingDispatch, awaitingAcceptance, returned, inProgress)

/** Whether an exception can be reported: before the result, unless a request to wait or to close is under review. */
export const mayReport = (workStatus?: number | null, latest?: FeedbackEntry) =>
  isBeforeResult(workStatus) && (![9, 10].includes(latest?.appointStatus ?? 0) || !!latest?.auditInfo)
