import RemarkField from '@/components/fields/RemarkField.vue'
import { block } from '../../block'
import { long } from '../../samples'

export default block(
  RemarkField,
  {
    empty: { placeholder: '请填写施工备注', max: 200 },
    filled: { modelValue: '提前电话；车主下午在家', max: 200 },
    'long text': { modelValue: long.repeat(5), rows: 2 },
    disabled: { modelValue: long, max: 200, disabled: true },
  },
  { within: 'fields' },
)
