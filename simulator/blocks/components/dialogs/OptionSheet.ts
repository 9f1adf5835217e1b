import OptionSheet from '@/components/dialogs/OptionSheet.vue'
import { block } from '../../block'

const options = [
  { text: '仪表台', value: 1 },
  { text: '后备箱', value: 2, note: '需要加长线束' },
  { text: '发动机舱', value: 3, disabled: true },
]

export default block(OptionSheet, {
  'one ticked, one blocked': { show: false, title: '安装位置', options, chosen: 1 },
  'more on their way': { show: false, title: '安装位置', options, loading: true },
})
