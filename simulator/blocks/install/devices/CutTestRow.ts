import CutTestRow from '@/install/devices/CutTestRow.vue'
import { block } from '../../block'

export default block(
  CutTestRow,
  {
    untested: { device: { oilElectricTips: '/' } },
    waiting: { device: { oilElectricStatus: 5, oilElectricTips: 'loading', second: 42 } },
    cut: { device: { oilElectricStatus: 1, oilElectricTips: '指令下发成功，速度小于20公里/时后自动执行' } },
    'not restored': { device: { oilElectricStatus: 4, oilElectricTips: '恢复油电失败' } },
  },
  { within: 'fields' },
)
