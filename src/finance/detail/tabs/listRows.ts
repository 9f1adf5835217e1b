// The rows of the tabs that show a card for each record: collection calls, negotiations and second visits.
import type { CollectionCall } from '@/api/finance/detail'
import { Channel, type NegotiationRecord } from '@/api/finance/negotiation'
import type { SecondVisitInfo } from '@/api/finance/secondVisit'
import type { InfoRow } from '@/components/cards/infoRow'
import { codeText, minuteOrBlank, orBlank, wholeTime, type CodeTable } from '@/shell/display'
import { channels } from '../../negotiation/channels'

export const collectionRows = (call: (number: string) => void): InfoRow<CollectionCall>[] => [
  { label: '处理时间', value: (one) => orBlank(wholeTime)(one.processingTime) },
  { label: '姓名', value: (one) => one.name },
  { label: '与债务人关系', value: (one) => one.debtorRelation },
  { label: '电话', value: (one) => one.tel, dial: (one) => one.tel, onCall: () => call },
  { label: '情况说明', value: (one) => one.description },
  { label: '电催员', value: (one) => one.expeditor },
]

export const negotiationRows: InfoRow<NegotiationRecord>[] = [
  { label: '谈判时间', value: (one) => minuteOrBlank(one.negotiatorTime) },
  {
    label: '沟通渠道',
    value: (one) => codeText(channels, one.connectChannel),
    when: (one) => one.connectChannel != null,
  },
  { label: '手机号', value: (one) => one.userTel, when: (one) => one.userTel },
  {
    label: '姓名',
    value: (one) => one.userName,
    when: (one) => one.userName && one.connectChannel !== Channel.weChat,
  },
  { label: '微信号', value: (one) => one.wxCode, when: (one) => one.wxCode },
  { label: '微信备注', value: (one) => one.wxRemark, when: (one) => one.wxRemark },
  { label: '情况说明', value: (one) => one.remark },
]

const refused = 2
const secondVisitAnswer: CodeTable<number> = [
  [1, '确认'],
  [refused, '拒绝'],
]

export const isRefused = ({ submitStatus }: SecondVisitInfo) => submitStatus === refused

export const secondVisitRows: InfoRow<SecondVisitInfo>[] = [
  { label: '发起人', value: (one) => one.initiatorName },
  { label: '发起时间', value: (one) => minuteOrBlank(one.initiateTime) },
  { label: '发起原因', value: (one) => one.initiateRemark },
  { label: '提交人', value: (one) => one.submitterName },
  { label: '确认二访', value: (one) => codeText(secondVisitAnswer, one.submitStatus, '--') },
  { label: '提交时间', value: (one) => minuteOrBlank(one.submitTime), when: (one) => !isRefused(one) },
  { label: '备注', value: (one) => one.submitRemark, when: (one) => !isRefused(one) },
  { label: '拒绝原因', value: (one) => one.rejectReason, when: isRefused },
]
