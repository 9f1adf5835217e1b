import PickerField from '@/components/fields/PickerField.vue'
import { block } from '../../block'
import { long } from '../../samples'

const options = ['设备离线', '定位漂移', '供电异常'].map((text, value) => ({ text, value }))
const many = Array.from({ length: 24 }, (_, place) => ({ text: `${place + 1} 期`, value: place + 1 }))

export default block(
  PickerField,
  {
    empty: { label: '故障原因', options, required: true },
    filled: { label: '故障原因', options, modelValue: 0 },
    'many choices, one blocked': {
      label: '贷款期限',
      options: many.map((option) => ({ ...option, disabled: option.value === 3 })),
      modelValue: 12,
    },
    'long texts': { label: '故障原因', options: [{ text: long, value: 9 }, ...options], modelValue: 9 },
    'options on their way': { label: '故障原因', options: [], loading: true },
    'nothing to choose': { label: '故障原因', options: [] },
    disabled: { label: '故障原因', options, modelValue: 1, disabled: true },
    wrong: { label: '故障原因', options, required: true, error: '请选择故障原因' },
  },
  { within: 'fields' },
)
