import type { Feature } from '../../feature'
import { settings } from '../../settings'
import { file, financeOrder, type Demo } from './order'

const fees = { OilPrice: 30, Achievements: 50, TaxiFare: 20 }
const photo = (name: string, remark: string) => file(4, `${name}.jpg`, { remark })
const recording = file(4, '上门录音.mp3', { remark: '户籍地址录音' })

const rejectInfo = [
  { operateTime: '2024-04-01T08:00:00', operator: '甲', reason: '缺少门牌照片' },
  { operateTime: '2024-04-10T09:30:00', operator: '丙', reason: '录音听不清' },
  { operateTime: '2024-04-20T14:23:45', operator: '乙', reason: '请说明偏移原因' },
]

const promise = {
  IsSiteTreatment: 0,
  CustomerCommitmentDate: '2027-06-01T00:00:00.000',
  NoCommitmentDate: 0,
  RepayName: '李四',
  RepayAmount: '500',
  RepayMethod: 3,
  CustomerAccidentList: null,
}

const demos: Demo[] = [
  { id: 'FR-new' },
  {
    id: 'FR-done',
    status: 9,
    fees,
    files: [
      ...['定位截图', '通话截图', '与标志性建筑合影'].map((word) => photo(word, word)),
      ...['一', '二', '三', '四'].map((name) => photo(name, '其他')),
      recording,
    ],
  },
  {
    id: 'FR-promise',
    basic: { customerId: settings.SQTYCUSTOMERID },
    record: { recordJson: JSON.stringify(promise) },
  },
  {
    id: 'FR-returned',
    status: 12,
    fees,
    basic: { arrivalOffsetDistance: 5.1 },
    record: { rejectInfo },
    files: [photo('正面', '形象照'), photo('侧面', '形象照')],
  },
  { id: 'FR-sounds', files: [recording, file(4, '电话.mp3'), file(4, '旧录音.amr')] },
  { id: 'FR-ended', status: 15 },
  { id: 'FR-application', status: 12, subject: 'beforeLoan', fees },
]

export default { fixtures: (world) => demos.map((demo) => financeOrder(world, demo)) } satisfies Feature
