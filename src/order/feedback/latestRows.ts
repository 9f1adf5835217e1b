// What the card of the newest feedback shows, by kind of order. The page with all feedback has rows of its own.
import { joined, minuteOrBlank } from '@/shell/display'
import { changeText } from './changeText'
import { decisionText, ofKind, type FeedbackRow } from './feedbackRow'

const reason: FeedbackRow = {
  label: '',
  value: ({ failText, applyReason, remark }) => joined([joined([failText, applyReason], '-'), remark], ', '),
  when: (entry) => !ofKind(4)(entry),
}
const plainReason: FeedbackRow = {
  ...reason,
  value: ({ failText, remark }) => joined([failText, remark], ', '),
}
const change: FeedbackRow = {
  label: '改约内容: ',
  value: ({ changeRemark }) => changeText(changeRemark),
  when: ofKind(1),
}
const call: FeedbackRow = { label: '电呼结果: ', value: ({ remark }) => remark, when: ofKind(4) }

/** The decision about a request. Its reason is shown for the statuses in `explained`, or for all without a list. */
const decision = (explained?: number[], separator = ' ,'): FeedbackRow => ({
  label: '',
  value({ auditInfo }) {
    if (!auditInfo) return ''
    const tellsWhy = explained?.includes(auditInfo.auditStatus ?? -1) ?? true
    return joined([decisionText(auditInfo), tellsWhy && auditInfo.remark], separator)
  },
  when: ofKind(3),
})

export const latestRows = {
  install: [
    {
      label: '下次联系时间: ',
      value: ({ nextContactTime }) => minuteOrBlank(nextContactTime),
      when: (entry) => ofKind(2)(entry) && entry.nextContactTime,
    },
    call,
    plainReason,
    { ...change, when: ofKind(1, 8) },
    { ...change, label: '需再次上门内容: ', when: ofKind(6) },
    { ...decision([0, 2], ', '), when: ofKind(3, 5, 10) },
  ],
  errand: [reason, change, decision(), call],
  tollTag: [
    reason,
    { ...change, value: ({ changeRemark }) => changeText(changeRemark, { everyChange: true }) },
    decision([0]),
    call,
  ],
  general: [reason, change, decision([0])],
  charging: [plainReason, { ...change, label: '' }, decision([0])],
} satisfies Record<string, FeedbackRow[]>
