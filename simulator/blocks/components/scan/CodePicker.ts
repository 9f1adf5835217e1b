import CodePicker from '@/components/scan/CodePicker.vue'
import { block } from '../../block'

export default block(CodePicker, {
  'search for 8600': { show: false, query: {}, warehouseIds: ['WH1'] },
  'from the fourth letter on': { show: false, query: {}, warehouseIds: ['WH1'], atLeast: 4 },
})
