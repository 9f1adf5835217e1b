import type { FeedbackEntry } from '@/api/appointments'

/** Whether an exception can be reported: not while the client is waited for, or a closing is under review. */
export const mayReport = (workStatus = 0, latest?: FeedbackEntry) =>
  [3, 4, 5, 6, 16].includes(workStatus) &&
  (![9, 10].includes(latest?.appointStatus ?? 0) || !!latest?.auditInfo)
