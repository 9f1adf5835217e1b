import type { GoodsEntry, OrderRecord, PartnerRow } from '@/api/install/orderRecord'
import { enclosed, spaced } from '@/shell/display'
import { allFailures, atField, firstFailure, type Check, type Fault } from '@/shell/screen/checks'
import { multiple, partnerInstall, partnerMoving, partnerOverhaul, partnerRemoval } from '../../orderTypes'
import { hasFewerThanRules } from '../../photos/photoRules'
import type { PhotoRules } from '../../photos/usePhotoRules'
import type { FeePolicy } from '../fee/policies'
import { photosMissing } from '../form/formTable'
import { fieldOf } from '../../rowField'
import { teamChecks } from '../team/checks'

export const partnerTexts = {
  saved: '工单备案保存成功',
  submitted: '工单备案成功',
  notSaved: '工单备案失败',
  notSubmitted: '工单备案失败',
}

export const multipleTexts = {
  saved: '综合服务备案保存成功',
  submitted: '综合服务备案成功',
  notSaved: '综合服务备案保存失败',
  notSubmitted: '综合服务备案失败',
}

export const feePolicy: FeePolicy = {
  payTypes: [1],
  amount: ['payAblePrice', 'price'],
  settlementLabel: '服务费结算方式',
  payableUntil: 'paid',
  draft: { first: 'tried', again: 'tried' },
  online: { payTypes: [1, 3], otherwise: '本单无需在线支付' },
  poll: 'withCard',
}

export const solutions = [
  { value: 'Replace', text: '更换' },
  { value: 'Repair', text: '维修' },
  { value: 'Normal', text: '正常' },
]

const mostGoods = 200

const goodsOf = ({ workGoodsInfo }: OrderRecord) => workGoodsInfo ?? []
const amountOf = ({ workGoodsInfo }: GoodsEntry) => Number(workGoodsInfo?.goodsAmount) || 0

export const isTooMuch = (order: OrderRecord) =>
  goodsOf(order).reduce((sum, goods) => sum + amountOf(goods), 0) > mostGoods

/** Adds the fields that the form writes into. A service for a car counts once; any other is counted by the user. */
export function completeOrder(order: OrderRecord): void {
  const once = order.workServiceInfo?.carServiceRelation === 1 ? 1 : 0
  for (const goods of goodsOf(order)) {
    if (order.workOrderInfo.orderType === multiple && goods.workGoodsInfo && !amountOf(goods))
      goods.workGoodsInfo.goodsAmount = once
    for (const row of goods.workGoodsDetailOther ?? []) row.workGoodsDetailOtherInfo ??= {}
  }
}

/** What keeps the customer from paying. */
export function findPaymentFault(order: OrderRecord): Fault | undefined {
  if (order.workOrderInfo.orderType !== multiple) return undefined
  const empty = goodsOf(order).findIndex((goods) => !amountOf(goods))
  if (empty >= 0) return { text: '请填写商品数量', field: `goods${empty}` }
  return isTooMuch(order) ? '所有商品数量之和不可大于200' : undefined
}

const check = (fails: unknown, text: string): Check => ({ fails: () => fails, text })

const codeCheck = ({ workGoodsDetailExtra }: PartnerRow) =>
  check(
    workGoodsDetailExtra?.some(({ materialNo }) => !materialNo),
    '请输入编码',
  )

function fittingChecks(row: PartnerRow): Check[] {
  return [check(!row.workGoodsDetailOtherInfo?.locationName, '请填写安装位置'), codeCheck(row)]
}

function removalChecks({ workGoodsDetailOtherInfo: result }: PartnerRow): Check[] {
  return [
    check(result?.tearResult == null, '请选择拆除结果'),
    check(result?.tearResult === 0 && !result.failureReason, '请填写拆除失败原因'),
  ]
}

function overhaulChecks(row: PartnerRow): Check[] {
  const { faultDiagnosis, solutionCode, locationName } = row.workGoodsDetailOtherInfo ?? {}
  const replaced = solutionCode === 'Replace'
  return [
    check(!faultDiagnosis, '请填写故障诊断'),
    check(replaced && !locationName, '请填写安装位置'),
    check(!solutionCode, '请选择处理方案'),
    ...(replaced ? [codeCheck(row)] : []),
  ]
}

const rowChecks: Record<string, ((row: PartnerRow) => Check[]) | undefined> = {
  [partnerInstall]: fittingChecks,
  [partnerMoving]: fittingChecks,
  [partnerRemoval]: removalChecks,
  [partnerOverhaul]: overhaulChecks,
}

function itemChecks(order: OrderRecord): Check[] {
  const { orderType } = order.workOrderInfo
  if (orderType === multiple)
    return [
      ...goodsOf(order).map((goods, place) => ({
        fails: () => !amountOf(goods),
        text: spaced('商品', enclosed(goods.workGoodsInfo?.goodsName, '“”'), '的数量不能为0'),
        field: `goods${place}`,
      })),
      { fails: () => isTooMuch(order), text: '提交失败，所有商品数量之和不可大于200', field: 'goods0' },
    ]
  const rows = goodsOf(order).flatMap(({ workGoodsDetailOther }) => workGoodsDetailOther ?? [])
  return rows.flatMap((row) => atField(fieldOf(row), rowChecks[orderType]?.(row) ?? []))
}

/** What keeps the result from being submitted. All goods are checked, and their last fault is shown. */
export const findFault = async (order: OrderRecord, rules: PhotoRules): Promise<Fault | undefined> =>
  (await firstFailure(teamChecks(order))) ??
  (await allFailures(itemChecks(order))) ??
  (hasFewerThanRules(rules.order, order.workResourceInfo) ? photosMissing : undefined)
