import LatestFeedbackCard from '@/order/feedback/LatestFeedbackCard.vue'
import { latestRows } from '@/order/feedback/latestRows'
import { block } from '../../block'
import { long } from '../../samples'

const rows = latestRows.install
const entry = { createdAt: '2026-12-25T16:20:00', operatorName: '王五' }

export default block(
  LatestFeedbackCard,
  {
    'new date': {
      rows,
      entry: { ...entry, appointStatus: 1, changeRemark: '上门时间从2026-12-26 10:00改为2026-12-28 14:30;' },
    },
    'long texts': {
      rows,
      entry: {
        ...entry,
        appointStatus: 2,
        failText: long,
        remark: long,
        nextContactTime: '2026-12-27T09:00:00',
      },
    },
    none: { rows },
    failed: { failed: true, rows },
  },
  { slots: { aside: '更多' } },
)
