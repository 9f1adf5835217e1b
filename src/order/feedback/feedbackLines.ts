import type { FeedbackAudit, FeedbackEntry } from '@/api/appointments'
import { auditStatus } from '@/order/codes'
import { codeText, joined, minute, minuteOrBlank, spaced } from '@/shell/display'
import { changeText } from './changeText'

/** Who decided what, and when. */
export const decisionText = ({ auditTime, auditName, auditStatus: status }: FeedbackAudit) =>
  spaced(minuteOrBlank(auditTime), auditName, codeText(auditStatus, status))

/** Only a refusal and a withdrawal tell their reasons. */
const decision = (audit: FeedbackAudit) =>
  joined([decisionText(audit), [0, 2].includes(audit.auditStatus ?? 1) ? audit.remark : undefined], ', ')

/** What a feedback tells below its head line, by its status. */
export function feedbackLines(entry: FeedbackEntry): string[] {
  const { nextContactTime, failText, remark, changeRemark, auditInfo } = entry
  const status = entry.appointStatus ?? 0
  const lines = [
    status === 2 && nextContactTime && `下次联系时间: ${minute(nextContactTime)}`,
    status === 4 ? `电呼结果: ${remark ?? ''}` : joined([failText, remark], ', '),
    [1, 8].includes(status) && `改约内容: ${changeText(changeRemark)}`,
    status === 6 && `需再次上门内容: ${changeText(changeRemark)}`,
    [3, 5, 10].includes(status) && auditInfo && decision(auditInfo),
  ]
  return lines.filter((line): line is string => !!line)
}
