import type { FeedbackEntry } from '@/api/appointments'
import { changeText } from './changeText'
import { decisionText } from './feedbackLines'

interface ReportStyle {
  /** Every change starts on a line of its own, not only the second. */
  everyChange?: boolean
  /** What came of a call is told. */
  calls?: boolean
  /** Every decision tells its reasons, not only a refusal. */
  everyRemark?: boolean
  /** Only the first level of the reason, and a change without its label. */
  terse?: boolean
}

/** For a `FeedbackCard` of the lines whose reasons have two levels: what a feedback tells below its head line. */
export const reportLines =
  ({ everyChange, calls, everyRemark, terse }: ReportStyle = {}) =>
  (entry: FeedbackEntry): string[] => {
    const { appointStatus: status, failText, applyReason, remark, changeRemark, auditInfo } = entry
    const reason = [failText, !terse && applyReason].filter(Boolean).join('-')
    const why = (everyRemark || auditInfo?.auditStatus === 0) && auditInfo?.remark
    const lines = [
      status !== 4 && [reason, remark].filter(Boolean).join(', '),
      status === 1 && (terse ? '' : '改约内容: ') + changeText(changeRemark, { everyChange }),
      status === 3 && auditInfo && [decisionText(auditInfo), why].filter(Boolean).join(' ,'),
      status === 4 && calls && `电呼结果: ${remark ?? ''}`,
    ]
    return lines.filter((line): line is string => !!line)
  }
