import DistrictField from '@/components/fields/DistrictField.vue'
import { block } from '../../block'
import { noRegion, region } from '../../samples'

export default block(
  DistrictField,
  {
    empty: { label: '施工地区', modelValue: noRegion, required: true },
    filled: { label: '施工地区', modelValue: region },
    'the district alone, which may stay open': {
      label: '施工地区',
      modelValue: region,
      areaOnly: true,
      openArea: true,
    },
    disabled: { label: '施工地区', modelValue: region, disabled: true },
    wrong: { label: '施工地区', modelValue: noRegion, required: true, error: '请选择施工地区' },
  },
  { within: 'fields' },
)
