import type { Salary, Settlement, SettlementFees } from '@/api/finance/wages'
import { always, type InfoRow } from '@/components/cards/infoRow'
import { addressText, dayOrBlank, joined } from '@/shell/display'

const figures: [label: string, field: keyof Salary][] = [
  ['工单数量', 'orderCount'],
  ['地址费总额', 'addressFee'],
  ['油费+油补', 'oilFeeAmount'],
  ['路桥费', 'roadBridgePrice'],
  ['打车费', 'taxiFare'],
  ['公共交通费', 'inTrafficPrice'],
  ['住宿费总额', 'accommodation'],
  ['已回款工单数', 'returnedNum'],
  ['提成总额', 'commissionAmount'],
]

export const salaryRows = figures.map(([label, field]): InfoRow<Salary | undefined> => ({
  label,
  value: (salary) => (salary ? salary[field] : 0),
  when: always,
}))

/** An order is paid for in two parts: when it is completed, and when its case goes back to the client. */
export function settlementFilters(type?: string) {
  const month = type === '0' ? '本月' : '上月'
  const names = [
    '全部',
    `${month}完成${month}退案`,
    `${month}完成非${month}退案`,
    `${month}退案非${month}完成`,
  ]
  return names.map((text, value) => ({ text, value }))
}

export const orderRows: InfoRow<Settlement>[] = [
  { label: '工单编号:', value: (line) => line.appCode, when: always },
  { label: '服务对象:', value: (line) => `${line.borrowerName ?? ''}(借款人/承租人)` },
  { label: '退案时间:', value: (line) => dayOrBlank(line.retreatTime), when: always },
]

export const addressRows: InfoRow<Settlement>[] = [
  {
    label: '服务地址:',
    value: (line) => joined([line.intervieweetypename, line.intervieweeName, line.addresstypename], '-'),
    notes: (line) => [addressText(line)],
  },
]

const onlyReturned = ({ typeTag }: Settlement) => !!typeTag?.includes('退案非')
const onlyCompleted = ({ typeTag }: Settlement) => !!typeTag?.includes('完成非')
const returned = (line: Settlement) => onlyReturned(line) || !onlyCompleted(line)
const completed = (line: Settlement) => onlyCompleted(line) || !onlyReturned(line)
const byOwnCar = (line: Settlement) => completed(line) && line.tripMode === 0
const byOtherMeans = (line: Settlement) => completed(line) && line.tripMode === 1

const fees: [label: string, field: keyof SettlementFees, when: (line: Settlement) => boolean][] = [
  ['基础费用:', 'achievements', returned],
  ['报告质量:', 'reportingQuality', returned],
  ['回款绩效:', 'receiveAmounts', returned],
  ['费用差额:', 'differenceFare', returned],
  ['油费:', 'oilPrice', byOwnCar],
  ['油补:', 'oilSubsidy', byOwnCar],
  ['路桥费:', 'roadBridgePrice', byOwnCar],
  ['打车费:', 'taxiFare', byOtherMeans],
  ['公共交通费:', 'inTrafficPrice', byOtherMeans],
  ['住宿费:', 'accommodation', completed],
]

export const feeRows = fees.map(([label, field, when]): InfoRow<Settlement> => ({
  label,
  value: (line) => line[field],
  when,
}))
