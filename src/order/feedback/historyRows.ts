// Rows from which the business lines build the pages of their feedback history.
import type { FeedbackEntry } from '@/api/appointments'
import { always } from '@/components/cards/infoRow'
import { joined, minuteOrBlank } from '@/shell/display'
import { changeText } from './changeText'
import { decisionText, ofKind, type FeedbackRow } from './feedbackRow'

export const below = (...texts: (string | null | undefined)[]) => joined(texts, '\n')

export const changes = ({ changeRemark }: FeedbackEntry) => changeText(changeRemark, { stacked: true })

export const nextContactRow: FeedbackRow = {
  label: '下次联系时间：',
  value: ({ nextContactTime }) => minuteOrBlank(nextContactTime),
  when: ofKind(2),
}

export const reasonRow: FeedbackRow = {
  label: '申请原因：',
  value: ({ failText, applyReason, remark }) => below(joined([failText, applyReason], '-'), remark),
  when: always,
}

/** The decision about a request. Those with a status in `against` are shown as refusals, with their reason. */
export function decisionRow(...against: number[]): FeedbackRow {
  const isAgainst = ({ auditInfo }: FeedbackEntry) => against.includes(auditInfo?.auditStatus ?? -1)
  return {
    label: '审核结果：',
    value: (entry) =>
      entry.auditInfo && below(decisionText(entry.auditInfo), isAgainst(entry) ? entry.auditInfo.remark : ''),
    tone: (entry) => (isAgainst(entry) ? 'wrong' : 'done'),
  }
}
