import RegionField from '@/components/fields/RegionField.vue'
import { block } from '../../block'
import { noRegion, region } from '../../samples'

export default block(
  RegionField,
  {
    empty: { label: '服务地址', modelValue: noRegion, required: true },
    'with rows for no choice': { label: '服务地址', modelValue: noRegion, none: '请选择' },
    filled: { label: '服务地址', modelValue: region },
    'the district alone': { label: '服务地址', modelValue: region, areaOnly: true },
    disabled: { label: '服务地址', modelValue: region, disabled: true },
  },
  { within: 'fields' },
)
