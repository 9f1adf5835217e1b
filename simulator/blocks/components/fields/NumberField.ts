import NumberField from '@/components/fields/NumberField.vue'
import { block } from '../../block'

export default block(
  NumberField,
  {
    money: { label: '申请金额', unit: '元', decimals: 2, min: 0, max: 99999, required: true },
    'as a number': { label: '距离', unit: '公里', decimals: 2, modelModifiers: { number: true } },
    whole: { label: '数量', decimals: 0, min: 1, modelValue: 3 },
    disabled: { label: '申请金额', unit: '元', modelValue: '120.50', disabled: true },
  },
  { within: 'fields' },
)
