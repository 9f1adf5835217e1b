import type { FeedbackAudit, FeedbackEntry } from '@/api/appointments'
import { auditStatus, codeText, minute } from '@/shell/display'
import { changeText } from './changeText'

const joined = (separator: string, ...parts: (string | undefined)[]) => parts.filter(Boolean).join(separator)

/** Only a refusal and a withdrawal tell their reasons. */
const decision = ({ auditTime, auditName, auditStatus: status, remark }: FeedbackAudit) =>
  joined(
    ', ',
    joined(' ', auditTime && minute(auditTime), auditName, codeText(auditStatus, status)),
    status === 0 || status === 2 ? remark : undefined,
  )

/** What a feedback tells below its head line, by its status. */
export function feedbackLines(entry: FeedbackEntry): string[] {
  const { appointStatus: status = 0, nextContactTime, failText, remark, changeRemark, auditInfo } = entry
  const lines = [
    status === 2 && nextContactTime && `下次联系时间: ${minute(nextContactTime)}`,
    status === 4 ? `电呼结果: ${remark ?? ''}` : joined(', ', failText, remark),
    [1, 8].includes(status) && `改约内容: ${changeText(changeRemark)}`,
    status === 6 && `需再次上门内容: ${changeText(changeRemark)}`,
    [3, 5, 10].includes(status) && auditInfo && decision(auditInfo),
  ]
  return lines.filter((line): line is string => !!line)
}
