import { getInstallLocations, getSubstitutes } from '@/api/install/devices'
import type { GoodsLine, GoodsRow, OrderRecord, WorkOrderInfo } from '@/api/install/orderRecord'
import { GoodsSource } from '@/order/codes'
import { failureToast } from '@/shell/http'
import { isReference } from '../../referenceAttachments'
import { locationsFor, rowsOf, substitutesFor } from '../materials'
import { hasBranchGoods, markUnknownLocations } from './cards'

/**
 * Notes the stored brand of each goods: once it is our own, it can't be changed any more. A name without an id is no
 * stored brand, since the submit asks for the id.
 */
export function noteStoredBrands({ workGoodsInfo }: OrderRecord): void {
  for (const { workGoodsInfo: goods } of workGoodsInfo ?? [])
    if (goods) goods.firstBrandName = goods.brandId ? goods.brandName : null
}

/** Prepares a freshly loaded record as far as that needs no request. */
export function tidyRows(order: OrderRecord): void {
  order.workOrderInfo.hideWare = !hasBranchGoods(order)
  noteStoredBrands(order)
  markUnknownLocations(order)
  for (const row of rowsOf(order)) {
    if (row.groupCode === -1) row.groupCode = 0
    row.isTurnPlatform = false
    if (!row.workResourceInfo?.length) continue
    row.referenceImg = row.workResourceInfo.filter(isReference)
    row.resourceInfo = row.workResourceInfo.filter((file) => !isReference(file))
  }
}

/** For a stock search: wholesale goods are looked for only among those of the settlement unit. */
export const ownerOf = ({ custSettleId }: WorkOrderInfo, goods?: GoodsLine | null) =>
  goods?.goodsSource === GoodsSource.wholesale ? { custSettleId } : {}

const distinct = (order: OrderRecord, of: (row: GoodsRow) => string | null | undefined) => [
  ...new Set(rowsOf(order).map(of)),
]

/** Notes on every row the places where it may be fitted; answers whether they could be loaded. */
export async function findLocations(order: OrderRecord): Promise<boolean> {
  const types = distinct(order, ({ materialTypeCode }) => materialTypeCode)
  const { customerId: CustomerId } = order.workOrderInfo
  const found = await getInstallLocations({ CustomerId }, types).catch(failureToast('安装位置获取失败,'))
  if (found?.length) for (const row of rowsOf(order)) row.installTypeList = locationsFor(row, found)
  return !!found
}

/** Notes on every row which materials may be fitted for it, and the stock search that finds them. */
export async function findSubstitutes(order: OrderRecord): Promise<void> {
  const info = order.workOrderInfo
  const materialIds = distinct(order, ({ materialId }) => materialId)
  const substitutes = await getSubstitutes(info.customerId, materialIds).catch(
    failureToast('获取物料替换失败:'),
  )
  for (const { workGoodsInfo: goods, workGoodsDetail } of order.workGoodsInfo ?? [])
    for (const row of workGoodsDetail ?? []) {
      Object.assign(row, substitutesFor(row.materialId, substitutes ?? []))
      row.codeQueryModel = { type: 0, count: 10, materialIds: row.replaceIds, ...ownerOf(info, goods) }
    }
}
