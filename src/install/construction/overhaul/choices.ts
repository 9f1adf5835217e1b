import type { CodeRecord } from '@/api/codes'
import type { Brand } from '@/api/install/devices'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import {
  getPaidOffers,
  getPaidPieces,
  getSubstituteIds,
  type FixPlan,
  type PaidOffer,
} from '@/api/install/overhaul'
import { serviceFailed } from '@/components/pickers/texts'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { isDevice, simOf } from '../../deviceGroups'
import { isOwnBrand } from '../../devices/materials'
import { stockFields } from '../../devices/newPiece'
import { checkTurnPlatform } from '../../devices/platform'
import { lookUpSim, noSimInfo } from '../../devices/simLookup'
import { clearNewPieces, slotOf, type Group, type Row } from './groups'
import { functionOf } from './plans'

/** What follows from each choice on a device's card. */

/** Without `ids`: among the device's own material and what may stand in for it. */
function searchAmong({ codeQueryModel: query = {} }: Row, ids?: string[] | null) {
  query.MaterialIds = ids ?? (query.defaultReplaceIds as string[])
}

const paidGoodsOf = (offer: PaidOffer = {}) => ({
  saleName: offer.SaleName ?? null,
  goodsId: offer.GoodsId ?? null,
  goodsName: offer.GoodsName ?? null,
  goodsPriceId: offer.GoodsPriceId ?? null,
  goodsPrice: offer.GoodsPrice ?? null,
  goodsType: offer.GoodsType ?? null,
})

export async function loadPaidOffers(order: WorkOrderInfo, device: Row): Promise<void> {
  const { payListType } = functionOf(device)
  device.payGoodsPriceList = []
  if (!payListType) return
  const offers = await getPaidOffers(device.materialTypeCode, order.custSettleId, payListType).catch(
    failureToast(serviceFailed),
  )
  if (offers && functionOf(device).payListType === payListType) device.payGoodsPriceList = offers
}

/** Another plan or brand needs other goods and other pieces. */
function startOver(order: WorkOrderInfo, { device, mates }: Group) {
  const isPaid = !!functionOf(device).payListType
  device.showPayGoodsList = isPaid
  if (isPaid) device.fixGoodsInfo = { saleName: null }
  else device.fixGoodsInfo &&= { ...device.fixGoodsInfo, ...paidGoodsOf(), fixType: null }
  clearNewPieces([device, ...mates])
  searchAmong(device, isPaid ? [] : undefined)
  void loadPaidOffers(order, device)
}

export function choosePlan(order: WorkOrderInfo, group: Group, plan: FixPlan): void {
  const { goods, device } = group
  Object.assign(device.fixDetailInfo, {
    fixDescId: null,
    fixDescCode: null,
    fixDescName: null,
    fixDescParentCode: null,
    ...(!isOwnBrand(goods) && { brandId: null, brandCode: null, brandName: null }),
    fixPlanId: plan.id,
    fixPlanCode: plan.code,
    fixPlanName: plan.name,
    fixPlanFunCode: plan.fixPlanFunCode,
  })
  device.otherGoodsInfos = []
  startOver(order, group)
}

export function chooseNewBrand(
  order: WorkOrderInfo,
  group: Group,
  { brandId, brandCode, brandName }: Brand,
): void {
  const { fixDetailInfo: detail } = group.device
  detail.brandId = brandId
  detail.brandCode = brandCode
  detail.brandName = brandName
  detail.isTurnPlatform = false
  startOver(order, group)
}

/** The goods that the customer buys decide among which materials the new device is searched. */
export async function choosePaidGoods(
  { customerId }: WorkOrderInfo,
  { device, mates }: Group,
  offer: PaidOffer,
) {
  clearNewPieces([device, ...mates])
  device.fixGoodsInfo = { ...device.fixGoodsInfo, ...paidGoodsOf(offer), fixType: 2 }
  try {
    const pieces = await getPaidPieces(customerId, offer.GoodsPriceId)
    if (!pieces) return toast('商品明细获取失败，请联系运维人员')
    const material = pieces.find(
      ({ MaterialTypeCode }) => MaterialTypeCode === device.materialTypeCode,
    )?.MaterialId
    const ids =
      material && material !== device.materialId ? await getSubstituteIds(customerId, material) : undefined
    if (device.fixGoodsInfo?.goodsPriceId === offer.GoodsPriceId) searchAmong(device, ids)
  } catch (failure) {
    failureToast(serviceFailed)(failure)
  }
}

const notInStock = '获取SIM卡不在库，请手动输入'

/** Fills a mate with the card that sits in its group's new device. */
export function fetchSim(order: WorkOrderInfo, { device }: Group, card: Row) {
  const { MaterialIds: materialIds, Type: type } = card.codeQueryModel ?? {}
  const clear = () => void Object.assign(card.fixDetailInfo, stockFields(), { materialNoTemp: null })
  const stock = { warehouseIds: order.warehouseId ? [order.warehouseId] : [], materialIds, type }
  return lookUpSim(
    order.id,
    { device: slotOf(device), card: { ...slotOf(card), clear } },
    { stock, unknown: noSimInfo, notInStock, stockFailed: notInStock },
  )
}

/** Takes a piece of our own brand out of stock. */
export function takeCode(order: WorkOrderInfo, group: Group, row: Row, record: CodeRecord): void {
  slotOf(row).write(record)
  if (isDevice(row)) void checkTurnPlatform(order, slotOf(row))
  const sim = simOf(group)
  if (row === group.device && sim && functionOf(row).fetchesSim) void fetchSim(order, group, sim)
}
