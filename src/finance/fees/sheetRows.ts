import type { BasicInfo } from '@/api/finance/orders'

/** What decides which rows a fee sheet has. */
export interface SheetFacts {
  ownCar: boolean
  otherWay: boolean
  beforeLoan: boolean
  nightVisit: boolean
  accommodation: boolean
  totalDistance: boolean
  referenceToll: boolean
}

interface SheetRow<Key> {
  key: Key
  label: string
  when?(facts: SheetFacts): boolean
  /** The user enters this amount. All others are read-only. */
  entry?: true
}

const byCar = ({ ownCar }: SheetFacts) => ownCar
const notByCar = ({ otherWay }: SheetFacts) => otherWay

export const distanceRows: SheetRow<keyof BasicInfo>[] = [
  { key: 'totalDistance', label: '去程公里数(km)', when: (facts) => facts.totalDistance },
  { key: 'reimbursableDistance', label: '应报销去程公里数(km)', when: byCar },
  { key: 'adjustReimbursableDistance', label: '调整报销去程公里数(km)', when: byCar },
  { key: 'returnDistance', label: '返程公里数(km)', when: byCar },
  { key: 'reimbursableReDistance', label: '应报销返程公里数(km)', when: byCar },
  { key: 'adjustReimReturnDistance', label: '调整报销返程公里数(km)', when: byCar },
]

export const feeRows: SheetRow<string>[] = [
  { key: 'OilPrice', label: '油费(元)', when: byCar },
  { key: 'RoadBridgePrice', label: '路桥费(元)', when: byCar, entry: true },
  { key: 'Accommodation', label: '住宿费', when: (facts) => facts.accommodation },
  {
    key: 'RefRoadBridgePrice',
    label: '参考路桥费(元)',
    when: (facts) => facts.ownCar && facts.referenceToll,
  },
  { key: 'InTrafficPrice', label: '公共交通费(元)', when: notByCar, entry: true },
  { key: 'TaxiFare', label: '打车费(元)', when: notByCar, entry: true },
  { key: 'ExpressFee', label: '快递费/打印费', when: (facts) => facts.beforeLoan },
  { key: 'NightVisitFee', label: '夜访费(元)', when: (facts) => !facts.beforeLoan && facts.nightVisit },
  { key: 'Achievements', label: '基础费用(元)' },
  { key: 'LimitationFee', label: '时效费(元)' },
  { key: 'ReportingQuality', label: '报告质量(元)' },
  { key: 'OilSubsidy', label: '油补(元)', when: byCar },
]

export const rowsFor = <Key>(rows: SheetRow<Key>[], facts: SheetFacts) =>
  rows.filter(({ when }) => !when || when(facts))
