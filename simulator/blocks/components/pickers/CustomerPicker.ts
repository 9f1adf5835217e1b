import CustomerPicker from '@/components/pickers/CustomerPicker.vue'
import { block } from '../../block'

export default block(CustomerPicker, { 'search for 云 or 有限公司': { show: false } })
