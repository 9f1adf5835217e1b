import QrPay from '@/components/payment/QrPay.vue'
import { block } from '../../block'

const link = 'https://example.com/pay/20261226000731'

export default block(
  QrPay,
  {
    'to be paid': { link, amount: 680, refreshes: true },
    'code on its way': { amount: '1299.50' },
    'code without an amount': { link },
    'no code can be made': { link: link.repeat(100), amount: 680, refreshes: true },
  },
  { within: 'card' },
)
