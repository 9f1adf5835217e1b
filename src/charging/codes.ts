import { statusIn, WorkStatus } from '@/api/workStatus'
import { GoodsSource } from '@/order/codes'
import { pileInstallation } from '@/order/orderTypes'
import type { CodeTable } from '@/shell/display'

export const OrderType = { installation: pileInstallation, afterSale: '9876' } as const

/** The statuses that the screens of this line tell apart. */
export const Status = {
  firstContact: 21,
  survey: 24,
  surveyInspection: 25,
  /** A survey whose method is settled. */
  fixedSurvey: 26,
  endedAfterSurvey: 27,
  installInspection: 31,
  installation: 32,
  afterSaleInspection: 11,
  afterSale: 12,
  completed: WorkStatus.completed,
  closed: WorkStatus.closed,
} as const

export const hasInstallData = statusIn(
  Status.installInspection,
  Status.installation,
  Status.completed,
  Status.closed,
)

export const GoodsType = { pile: 0, service: 29 } as const

/** Subjects of after-sale orders: a repair with parts, and work that passes an audit. */
export const overhaulSubjectCode = 'S20230904140819711A15178'
export const auditedSubjectCode = 'S202309041656489147F1973'

/** The operations that have a published form. */
export const Operation = {
  creation: '1000_0001',
  firstContact: '1067_0001',
  survey: '1067_0003',
  installation: '1067_0004',
  afterSale: '1000_0005',
} as const

/** (The servers' spelling.) */
export const afterSaleFormCode = 'ChargerAfterSaleOrdeForm'

export interface Stage {
  sourceType: number
  ruleType: string
  title: string
}

/** The stages at which files are attached to an order, and the rules that require them. */
export const stages = {
  creation: { sourceType: 28, ruleType: 'RTC202209204082', title: '下单附件' },
  firstContact: { sourceType: 31, ruleType: 'RTC202208256448', title: '附件：' },
  survey: { sourceType: 32, ruleType: 'RTC202304086527', title: '勘测附件' },
  installation: { sourceType: 33, ruleType: 'RTC202304109610', title: '安装附件' },
  afterSale: { sourceType: 33, ruleType: 'RTC202309123209', title: '施工附件' },
  addOn: { sourceType: 34, ruleType: 'RTC202304107062', title: '增项附件' },
  payment: { sourceType: 35, ruleType: 'RTC202304109445', title: '付款附件' },
} satisfies Record<string, Stage>

export const ownBrand = config.QNINFOS_BRANDNAME
/** The payee of an add-on fee that we collect ourselves. */
export const ownPayee = `${ownBrand}收款`
export const settledOnSite = '现场结算'

export const Seller = { own: 0, other: 1 } as const
export const seller: CodeTable<number> = [
  [Seller.own, ownBrand],
  [Seller.other, `非${ownBrand}`],
]

export const goodsSource: CodeTable<number> = [
  [GoodsSource.wholesale, '批发'],
  [GoodsSource.branch, '分仓'],
]

/** Who makes the first contact. */
export const contactRole: CodeTable<number> = [
  [1, '运营'],
  [2, '服务人员'],
]

export const surveyMethod: CodeTable<number> = [
  [1, '单独上门勘测'],
  [2, '视频等远程勘测'],
  [3, '勘测+安装一起完成'],
]

export const InstallType = { ownPost: '立柱：用户购买', makersPost: '立柱：厂家提供', wall: '壁挂' } as const

export const AccessoryType = { pile: '充电桩', post: '充电桩立柱', breaker: '漏保' } as const
/** Who supplies an accessory. Accessories that anybody else supplies are not recorded. */
export const Delivery = { client: '甲方提供-推广出库', installer: '安装人员自备-不出库' } as const

/** For the two answers that are kept as text: whether there is add-on work, and whether the owner did the wiring. */
export const yesNo: CodeTable<string> = [
  ['1', '是'],
  ['0', '否'],
]

export const PaySource = { code: 1, transfer: 2 } as const
export const paySource: CodeTable<number> = [
  [PaySource.code, '扫码支付'],
  [PaySource.transfer, '线下转账'],
]

export const paidStatus = 1
export const payItemStatus: CodeTable<number> = [
  [0, '待付款'],
  [paidStatus, '付款成功'],
  [2, '退款中'],
  [3, '退款成功'],
  [4, '待审核'],
]
