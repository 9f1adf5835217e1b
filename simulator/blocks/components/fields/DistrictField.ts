import DistrictField from '@/components/fields/DistrictField.vue'
import { block } from '../../block'

const none = { code: '', name: '' }
const empty = { province: none, city: none, area: none }
const filled = {
  province: { code: '330000', name: '浙江省' },
  city: { code: '330100', name: '杭州市' },
  area: { code: '330108', name: '滨江区' },
}

export default block(
  DistrictField,
  {
    empty: { label: '施工地区', modelValue: empty, required: true },
    filled: { label: '施工地区', modelValue: filled },
    'the district alone, which may stay open': {
      label: '施工地区',
      modelValue: filled,
      areaOnly: true,
      openArea: true,
    },
    disabled: { label: '施工地区', modelValue: filled, disabled: true },
    wrong: { label: '施工地区', modelValue: empty, required: true, error: '请选择施工地区' },
  },
  { within: 'fields' },
)
