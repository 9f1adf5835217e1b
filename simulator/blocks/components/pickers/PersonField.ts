import PersonField from '@/components/pickers/PersonField.vue'
import { block } from '../../block'

const query = { orderType: '0102', areaCode: '330108' }

export default block(
  PersonField,
  {
    empty: { query, required: true },
    filled: { query, text: '王五【AB12】(空闲)' },
    'before the order is known': {},
    disabled: { query, text: '王五【AB12】(空闲)', disabled: true },
    wrong: { query, required: true, error: '请选择接单人员' },
  },
  { within: 'fields' },
)
