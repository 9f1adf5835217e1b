import CodeField from '@/components/scan/CodeField.vue'
import { block } from '../../block'

const searched = { label: '有线定位终端 W200', query: {}, warehouseIds: ['WH1'] }

export default block(
  CodeField,
  {
    'search for 86000': { ...searched, modelValue: null, required: true, note: '可用：有线定位终端 W210' },
    'can be cleared': { ...searched, modelValue: '860000000000051', clearable: true, isButton: true },
    locked: { ...searched, modelValue: '860000000000051', locked: true },
    typed: { label: '设备编码', modelValue: '' },
  },
  { within: 'fields' },
)
