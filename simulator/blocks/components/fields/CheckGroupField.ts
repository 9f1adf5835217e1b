import CheckGroupField from '@/components/fields/CheckGroupField.vue'
import { block } from '../../block'

const options = ['借款人', '共借人', '担保人', '亲友', '配偶', '实际用车人'].map((text, value) => ({
  text,
  value,
}))

export default block(
  CheckGroupField,
  {
    filled: { label: '见到何人', options, modelValue: [0, 4], required: true },
    disabled: { options, modelValue: [1], disabled: true },
    wrong: { label: '见到何人', options, error: '请选择见到何人' },
  },
  { within: 'fields' },
)
