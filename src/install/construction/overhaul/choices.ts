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
import { isOwnBrand } from '../../devices/materials'
import { clearNewPieces, type Group, type Row } from './groups'
import { functionOf } from './plans'

/** What follows from each choice on a device's card. */

/** Limits the search for the new device; without `ids`, to the fitted device's material and its substitutes. */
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

/** Loads the goods that the customer can buy under the device's plan; undefined when the request fails. */
export async function loadPaidOffers(order: WorkOrderInfo, device: Row): Promise<PaidOffer[] | undefined> {
  const { payListType } = functionOf(device)
  device.payGoodsPriceList = []
  if (!payListType) return []
  const offers = await getPaidOffers(device.materialTypeCode, order.custSettleId, payListType).catch(
    failureToast(serviceFailed),
  )
  if (!offers) return undefined
  if (functionOf(device).payListType === payListType) device.payGoodsPriceList = offers
  return offers
}

/** After a change of the plan or the brand: clears the paid goods and the new pieces, and loads the offers anew. */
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
    isLoss: null,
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

export function choosePaidGoods(order: WorkOrderInfo, group: Group, offer: PaidOffer) {
  const { device, mates } = group
  clearNewPieces([device, ...mates])
  device.fixGoodsInfo = { ...device.fixGoodsInfo, ...paidGoodsOf(offer), fixType: 2 }
  return searchAmongPaid(order, group)
}

/**
 * Limits the search for the new device to the material in the goods that the customer buys, and its substitutes. Until
 * these are known, those of the fitted device are searched: to the warehouse an empty list is no limit.
 */
export async function searchAmongPaid({ customerId }: WorkOrderInfo, group: Group) {
  const { device } = group
  const priceId = device.fixGoodsInfo?.goodsPriceId
  searchAmong(device, priceId ? undefined : [])
  if (!priceId) return
  const failed = (failure: unknown) => {
    group.searchFailed = true
    failureToast(serviceFailed)(failure)
  }
  try {
    const pieces = await getPaidPieces(customerId, priceId)
    group.searchFailed = !pieces
    if (!pieces) return toast('商品明细获取失败，请联系运维人员')
    const material = pieces.find(
      ({ MaterialTypeCode }) => MaterialTypeCode === device.materialTypeCode,
    )?.MaterialId
    if (!material || material === device.materialId) return
    const ids = await getSubstituteIds(customerId, material).catch(failed)
    if (device.fixGoodsInfo?.goodsPriceId === priceId) searchAmong(device, ids ?? [material])
  } catch (failure) {
    failed(failure)
  }
}
