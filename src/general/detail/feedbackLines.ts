import type { FeedbackEntry } from '@/api/appointments'
import { changeText } from '@/order/feedback/changeText'
import { auditStatus } from '@/order/codes'
import { codeText, minuteOrBlank } from '@/shell/display'

/** What a feedback of a general order tells below its head line. */
export function feedbackLines(entry: FeedbackEntry): string[] {
  const { appointStatus: status, failText, applyReason, remark, changeRemark, auditInfo } = entry
  const reason = [failText, applyReason].filter(Boolean).join('-')
  const lines = [status !== 4 && [reason, remark].filter(Boolean).join(', ')]
  if (status === 1) lines.push(`改约内容: ${changeText(changeRemark)}`)
  if (status === 3 && auditInfo) {
    const { auditTime, auditName, auditStatus: decision, remark: why } = auditInfo
    const decided = [minuteOrBlank(auditTime), auditName, codeText(auditStatus, decision)]
    lines.push([decided.filter(Boolean).join(' '), decision === 0 && why].filter(Boolean).join(' ,'))
  }
  return lines.filter((line): line is string => !!line)
}
