import PaidNotice from '@/components/payment/PaidNotice.vue'
import { block } from '../../block'

export default block(
  PaidNotice,
  { paid: { amount: 680 }, 'collected, without an amount': { text: '收款成功' } },
  { within: 'card' },
)
