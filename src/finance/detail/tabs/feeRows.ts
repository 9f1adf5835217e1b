import type { InfoRow } from '@/components/cards/infoRow'
import { codeText } from '@/shell/display'
import { tripMode } from '../../codes'
import { feeCode, TripMode, withoutTail } from '../../fees/feeRules'
import { isNightVisit, isOperator } from '../../order'
import type { RoleFlags } from '../../roleFlags'
import type { OrderView } from '../orderView'
import { unlessZero } from './rows'

export interface FeeView extends OrderView {
  roles: Pick<RoleFlags, 'hiddenTotalDistance' | 'haveRefRules'>
  /** The order was completed without a visit: nothing of a journey is shown. */
  reduced: boolean
  accommodationPass: boolean
}

type Rows = InfoRow<FeeView>[]

const travelled = ({ reduced }: FeeView) => !reduced
const drove = (view: FeeView) => travelled(view) && view.info.tripMode === TripMode.ownCar
const rode = (view: FeeView) => travelled(view) && view.info.tripMode === TripMode.other

/** The amount of a fee. If the order has other fees but not this one, it is 0; without any fees it stays empty. */
const fee =
  (code: string) =>
  ({ order }: FeeView) => {
    const items = order.feeModule?.feedetailList ?? []
    const item = items.filter((one) => feeCode(one.priceTypeCode) === code).pop()
    return item ? item.feeValue : items.length ? 0 : undefined
  }

/** Stored totals may contain a rounding error (`withoutTail`). */
function total({ order: { feeModule } }: FeeView) {
  const amount = feeModule && (feeModule.amount || 0)
  return typeof amount === 'number' ? withoutTail(amount) : amount
}

export const journeyRows: Rows = [
  { label: '出行方式', value: ({ info }) => codeText(tripMode, info.tripMode) },
]

export const distanceRows: Rows = [
  {
    label: '去程公里数（km）',
    value: ({ info }) => unlessZero(info.totalDistance),
    when: (view) => travelled(view) && !view.roles.hiddenTotalDistance,
  },
  { label: '应报销去程公里数（km）', value: ({ info }) => info.reimbursableDistance || 0, when: drove },
  {
    label: '调整报销去程公里数（km）',
    value: ({ info }) => info.adjustReimbursableDistance || 0,
    when: drove,
  },
  { label: '返程公里数（km）', value: ({ info }) => info.returnDistance, when: drove },
  { label: '调整报销返程公里数（km）', value: ({ info }) => info.adjustReimReturnDistance, when: drove },
  { label: '应报销返程公里数（km）', value: ({ info }) => info.reimbursableReDistance || 0, when: drove },
]

export const feeRows: Rows = [
  { label: '油费（元）', value: fee('OilPrice'), when: drove },
  { label: '路桥费（元）', value: fee('RoadBridgePrice'), when: drove },
  {
    label: '住宿费（元）',
    value: fee('Accommodation'),
    when: (view) => travelled(view) && view.accommodationPass && isOperator(view.order),
  },
  {
    label: '参考路桥费',
    value: fee('RefRoadBridgePrice'),
    when: (view) => drove(view) && view.roles.haveRefRules,
  },
  { label: '公共交通费（元）', value: fee('InTrafficPrice'), when: rode },
  { label: '打车费（元）', value: fee('TaxiFare'), when: rode },
  { label: '快递/打印费', value: fee('ExpressFee'), when: (view) => travelled(view) && view.beforeLoan },
  {
    label: '夜访费（元）',
    value: fee('NightVisitFee'),
    when: (view) => travelled(view) && !view.beforeLoan && isNightVisit(view.order),
  },
  { label: '基础费用（元）', value: fee('Achievements') },
  { label: '时效费（元）', value: fee('LimitationFee'), when: travelled },
  { label: '报告质量（元）', value: fee('ReportingQuality'), when: travelled },
  { label: '回款绩效（元）', value: fee('ReceiveAmounts') },
  { label: '费用差额（元）', value: fee('DifferenceFare') },
  { label: '油补（元）', value: fee('OilSubsidy'), when: drove },
  { label: '总费用（元）', value: total },
]

export const feeRemarkRows: Rows = [{ label: '费用备注', value: ({ order }) => order.feeModule?.remark }]
