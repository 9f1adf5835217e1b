import StorePicker from '@/components/pickers/StorePicker.vue'
import { block } from '../../block'

export default block(StorePicker, {
  "a customer's stores": { show: false, customerId: 'C1' },
  'a customer without stores': { show: false, customerId: 'C0' },
  'stores at hand': {
    show: false,
    stores: ['苏州一店', '苏州二店'].map((StoreName) => ({ Id: StoreName, StoreName, StoreCode: '' })),
  },
})
