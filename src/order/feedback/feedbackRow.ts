import type { FeedbackAudit, FeedbackEntry } from '@/api/appointments'
import type { InfoRow } from '@/components/cards/infoRow'
import { auditStatus } from '@/order/codes'
import { codeText, minuteOrBlank, spaced } from '@/shell/display'

/** One thing that a feedback tells. */
export type FeedbackRow = InfoRow<FeedbackEntry>

export const ofKind =
  (...kinds: number[]) =>
  ({ appointStatus }: FeedbackEntry) =>
    kinds.includes(appointStatus ?? 0)

/** Who decided what, and when. */
export const decisionText = ({ auditTime, auditName, auditStatus: status }: FeedbackAudit) =>
  spaced(minuteOrBlank(auditTime), auditName, codeText(auditStatus, status))
