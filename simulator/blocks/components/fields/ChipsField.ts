import ChipsField from '@/components/fields/ChipsField.vue'
import { block } from '../../block'

const options = ['借款人', '共借人', '担保人', '亲友', '配偶'].map((text, value) => ({ text, value }))

export default block(
  ChipsField,
  {
    filled: { label: '见到何人', options, modelValue: [0, 4], required: true },
    disabled: { label: '见到何人', options, modelValue: [1], disabled: true },
    empty: { label: '服务科目', options: [], empty: '暂无数据' },
  },
  { within: 'fields' },
)
