import type { FeedbackAudit, FeedbackEntry } from '@/api/appointments'
import type { InfoRow } from '@/components/cards/infoRow'
import { auditStatus } from '@/order/codes'
import { codeText, minuteOrBlank, spaced } from '@/shell/display'

/** A row that shows one detail of a feedback. */
export type FeedbackRow = InfoRow<FeedbackEntry>

/** For a row's `when`: only feedback of these kinds (the codes of `appointStatus`) has the row. */
export const ofKind =
  (...kinds: number[]) =>
  ({ appointStatus }: FeedbackEntry) =>
    kinds.includes(appointStatus ?? 0)

/** Who decided what about a feedback, and when. */
export const decisionText = ({ auditTime, auditName, auditStatus: status }: FeedbackAudit) =>
  spaced(minuteOrBlank(auditTime), auditName, codeText(auditStatus, status))
