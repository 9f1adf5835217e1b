import DateField from '@/components/fields/DateField.vue'
import { block } from '../../block'

const time = '2026-12-28T14:30:00'

export default block(
  DateField,
  {
    empty: { label: '预约时间', required: true },
    filled: { label: '预约时间', modelValue: time },
    'every quarter of an hour, from today on': {
      label: '上门时间',
      title: '请选择客户方便的时间',
      min: new Date(),
      step: 15,
      modelValue: time,
    },
    'to the hour': { label: '到店时间', unit: 'hour', modelValue: time },
    'to the day': { label: '出生日期', unit: 'day', max: new Date(), modelValue: '1988-02-29T00:00:00' },
    disabled: { label: '预约时间', modelValue: time, disabled: true },
    wrong: { label: '预约时间', required: true, error: '请选择预约时间' },
  },
  { within: 'fields' },
)
