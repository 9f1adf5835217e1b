import FeedbackCard from '@/order/feedback/FeedbackCard.vue'
import { block } from '../../block'
import { long } from '../../samples'

const entry = { createdAt: '2026-12-25T16:20:00', operatorName: '王五' }

export default block(
  FeedbackCard,
  {
    'new date': {
      entry: { ...entry, appointStatus: 1, changeRemark: '上门时间从2026-12-26 10:00改为2026-12-28 14:30;' },
    },
    'long texts': {
      entry: {
        ...entry,
        appointStatus: 2,
        failText: long,
        remark: long,
        nextContactTime: '2026-12-27T09:00:00',
      },
    },
    none: {},
    failed: { failed: true },
  },
  { slots: { aside: '更多' } },
)
