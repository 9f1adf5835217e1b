import ChoiceField from '@/components/fields/ChoiceField.vue'
import { block } from '../../block'

const options = ['成功', '失败'].map((text, value) => ({ text, value }))
const many = ['远程指导', '更换配件', '更换整桩', '客户自行处理', '无需处理'].map((text) => ({
  text,
  value: text,
}))

export default block(
  ChoiceField,
  {
    empty: { label: '拆除结果', options, required: true },
    filled: { label: '拆除结果', options, modelValue: 0 },
    'many choices': { label: '实际解决方案', options: many, modelValue: '更换配件' },
    disabled: { label: '拆除结果', options, modelValue: 1, disabled: true },
    wrong: { label: '拆除结果', options, required: true, error: '请选择拆除结果' },
  },
  { within: 'fields' },
)
