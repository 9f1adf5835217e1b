import CheckField from '@/components/fields/CheckField.vue'
import { block } from '../../block'

export default block(
  CheckField,
  {
    empty: { label: '未使用/用户自备' },
    ticked: { label: '未使用/用户自备', modelValue: true },
  },
  { within: 'fields' },
)
