import PersonPicker from '@/components/pickers/PersonPicker.vue'
import { block } from '../../block'

const query = { orderType: '0102', areaCode: '330108' }

export default block(PersonPicker, {
  'frequent choices first': { show: false, query },
  everybody: { show: false, query, frequent: false },
})
