import ServicePersonField from '@/components/pickers/ServicePersonField.vue'
import { block } from '../../block'

const filled = { label: '服务人员', text: '李伟（liwei01）' }

export default block(
  ServicePersonField,
  { empty: { label: '服务人员', required: true }, filled, disabled: { ...filled, disabled: true } },
  { within: 'fields' },
)
