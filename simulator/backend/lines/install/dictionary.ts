import { entries } from '../../data/dictionary'
import type { Feature } from '../../feature'

const newDate = ['客户临时有事，要求改约', '客户车辆外出，当日无法返回', '天气原因无法施工', '设备未到货']
const waiting = ['客户出差', '车辆维修中', '等待金融机构确认']
const closing = ['客户取消贷款', '客户拒绝安装', '重复下单']

const reasons = (line: string) => ({
  [`${line}-AppointFail`]: entries(`${line}AppointFail`, newDate),
  [`${line}-WaitNotice`]: entries(`${line}WaitNotice`, waiting),
  [`${line}-QueryClose`]: entries(`${line}QueryClose`, closing),
})

export default {
  dictionary: {
    dismantlefailreason: [
      { id: 'D1', code: 'DFR01', name: '其他原因' },
      { id: 'D2', code: 'DFR02', name: '设备已被客户自行拆除' },
      { id: 'D3', code: 'DFR03', name: '找不到设备' },
    ],
    RelocationChangeReason: entries('RelocationChangeReason', [
      '原设备损坏',
      '原设备丢失',
      '原设备无法拆下',
      '新车不适配',
      '其他原因',
    ]),
    CloseReasonMS: entries('CloseReasonMS', closing),
    ...reasons('Install'),
    ...reasons('Overhaul'),
    ...reasons('Dismantle'),
    ...reasons('Common'),
  },
} satisfies Feature
