import type { FeedbackEntry } from '@/api/appointments'
import type { InfoRow } from '@/components/cards/infoRow'
import PastFeedback from '@/order/feedback/PastFeedback.vue'
import { block } from '../../block'
import { long } from '../../samples'

const entry = { createdAt: '2026-12-25T16:20:00', operatorName: '王五', appointStatus: 1 }
const rows: InfoRow<FeedbackEntry>[] = [
  { label: '申请原因：', value: ({ failText }) => failText },
  { label: '审核结果：', value: ({ auditInfo }) => auditInfo?.remark, tone: () => 'wrong' },
]

export default block(PastFeedback, {
  decided: { entry: { ...entry, failText: '客户出差', auditInfo: { remark: '请先联系' } }, rows },
  'long texts': { entry: { ...entry, appointStatus: 5, operatorName: long, failText: long }, rows },
})
