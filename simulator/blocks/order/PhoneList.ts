import PhoneList from '@/order/PhoneList.vue'
import { block } from '../block'
import { long } from '../samples'

const customer = { title: '客户', text: '李娜 138****5678', number: '13812345678' }

export default block(
  PhoneList,
  {
    'two numbers': { entries: [customer, { title: '服务热线', text: '400-000-0000', number: '4000000000' }] },
    'more on their way': { entries: [customer], loading: true },
    'long text': { entries: [{ ...customer, text: `${long} 13812345678` }] },
    'no number': { entries: [] },
  },
  { within: 'screen' },
)
