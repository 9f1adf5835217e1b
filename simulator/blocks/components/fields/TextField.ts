import TextField from '@/components/fields/TextField.vue'
import { block } from '../../block'
import { long } from '../../samples'

export default block(
  TextField,
  {
    empty: { label: '车主姓名', placeholder: '请输入车主姓名', required: true },
    telephone: { label: '车主电话', kind: 'tel', modelValue: '13812345678' },
    'short telephone': { label: '联系电话', kind: 'tel', max: 11 },
    code: { label: '设备号', kind: 'code' },
    capitals: { label: '实际安装车架号', kind: 'capitals', stacked: true },
    'long text': { label: '联系地址', grows: true, modelValue: long },
    disabled: { label: '车牌号', modelValue: '京A12345', disabled: true },
    wrong: { label: '车架号', modelValue: 'LSV123', required: true, error: '车架号为17位' },
  },
  { within: 'fields' },
)
