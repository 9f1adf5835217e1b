import type { ChargerOrder, FeeItem } from '@/api/charging/orders'
import type { Check } from '@/shell/screen/checks'
import { ownBrand, ownPayee, paidStatus, PaySource, settledOnSite } from '../codes'
import { addOnItem, hasAddOn, isBlank, serviceEntry } from '../order'

interface PayPath {
  /** Tells the installer where the owner pays. */
  hint?: string
  /** The fee has a settlement unit of its own. */
  ownUnit?: true
  /** We collect the fee, whoever installs. */
  weCollect?: true
}

/** What follows from the payment path of the add-on fee, by the mall's name for that path. */
const payPaths: Partial<Record<string, PayPath>> = {
  [`C端->B端->${ownBrand}`]: { hint: '本单为车主付，请出具门店收款码收款' },
  [`C端->车企->B端->${ownBrand}`]: { hint: '本单为车主付，需车主前往车企APP收款' },
  [`C端->${ownBrand}->B端`]: { ownUnit: true, weCollect: true },
  [`C端->${ownBrand}`]: { ownUnit: true },
}

export const payPath = (order: ChargerOrder): PayPath =>
  payPaths[serviceEntry(order)?.goodsInfoModel?.extraJsonModel?.settleRoad ?? ''] ?? {}

export const isPaid = (item?: FeeItem) => item?.payItemStatus === paidStatus
export const isTransfer = (item?: FeeItem) => item?.paySource === PaySource.transfer

export const isCollectedOnSite = ({ workFeeInfo, additionalFeePayee }: ChargerOrder) =>
  workFeeInfo?.payTypeName === settledOnSite && additionalFeePayee === ownPayee

/** Whether the form asks for the payer, date and proof of a transfer. */
export function asksForTransfer(order: ChargerOrder) {
  const item = addOnItem(order)
  return hasAddOn(item) && isCollectedOnSite(order) && isTransfer(item)
}

/**
 * The fee as it is handed in. If the answer is that there is no add-on, price and details go out empty; the form keeps
 * them, in case the answer is changed back. A fee that has been paid once is posted as it is.
 */
export function sentFee(item: FeeItem): FeeItem {
  const { price, payItemStatus, extraJsonModel: extra } = item
  if (String(extra?.isExistsAdditionFee) !== '0' || payItemStatus) return item
  return {
    ...item,
    price: price && null,
    extraJsonModel: { ...extra, additionFeeDetail: extra?.additionFeeDetail && null },
  }
}

export const feeChecks = ({ price }: FeeItem, texts: { blank: string; zero: string }): Check[] => [
  { fails: () => isBlank(price), text: texts.blank, field: 'addOnPrice' },
  { fails: () => Number(price) === 0, text: texts.zero, field: 'addOnPrice' },
]

const paymentChecks = (item: FeeItem): Check[] => [
  { fails: () => !item.paySource, text: '请选择付款方式', field: 'paySource' },
  {
    fails: () => item.paySource === PaySource.code && !isPaid(item),
    text: '请付款完成后提交',
    field: 'payStatus',
  },
  { fails: () => isTransfer(item) && !item.offlinePayer, text: '请输入打款人', field: 'payer' },
  { fails: () => isTransfer(item) && !item.payTime, text: '请输入打款时间', field: 'payTime' },
]

export function addOnChecks(order: ChargerOrder): Check[] {
  const item = addOnItem(order)
  const extra = item?.extraJsonModel
  if (!item || !extra) return []
  if (!hasAddOn(item))
    return [{ fails: () => isBlank(extra.isExistsAdditionFee), text: '请选择是否存在增项', field: 'addOn' }]
  return [
    { fails: () => !extra.additionFeeDetail, text: '请填写增项明细', field: 'addOnDetail' },
    ...feeChecks(item, { blank: '请填写车主增项费（元）', zero: '车主增项费不能为0' }),
    // Who collects the fee may become known only while the checks run.
    ...paymentChecks(item).map((check) => ({ ...check, when: () => isCollectedOnSite(order) })),
  ]
}
