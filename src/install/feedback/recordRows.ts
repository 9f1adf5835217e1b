import type { FeedbackEntry } from '@/api/appointments'
import { always, type InfoRow } from '@/components/cards/infoRow'
import { changeText } from '@/order/feedback/changeText'
import { decisionText } from '@/order/feedback/feedbackLines'
import { minuteOrBlank } from '@/shell/display'

type Row = InfoRow<FeedbackEntry>

const has =
  (...statuses: number[]) =>
  ({ appointStatus }: FeedbackEntry) =>
    statuses.includes(appointStatus ?? 0)

const below = (...texts: (string | null | undefined)[]) => texts.filter(Boolean).join('\n')
const changes = ({ changeRemark }: FeedbackEntry) => changeText(changeRemark, { stacked: true })

/** What was decided; these decisions speak against it, and tell why. */
const decision = (...against: number[]): Row => {
  const isAgainst = ({ auditInfo }: FeedbackEntry) => against.includes(auditInfo?.auditStatus ?? -1)
  return {
    label: '审核结果：',
    value: (entry) =>
      entry.auditInfo && below(decisionText(entry.auditInfo), isAgainst(entry) ? entry.auditInfo.remark : ''),
    tone: (entry) => (isAgainst(entry) ? 'wrong' : 'done'),
  }
}

export const onSiteRows: Row[] = [
  { label: '改约内容：', value: changes, when: has(1, 8) },
  {
    label: '下次联系时间：',
    value: ({ nextContactTime }) => minuteOrBlank(nextContactTime),
    when: has(2),
  },
  { label: '需再次上门内容：', value: changes, when: has(6) },
  {
    label: '申请原因：',
    value: ({ failText, applyReason, remark }) =>
      below([failText, applyReason].filter(Boolean).join('-'), remark),
    when: always,
  },
]

export const onSiteDecision: Row[] = [decision(0, 2)]

export const serviceRows: Row[] = [
  { label: '电呼结果：', value: ({ remark }) => remark, when: always },
  { ...decision(0), when: (entry) => has(5)(entry) && entry.auditInfo },
]
