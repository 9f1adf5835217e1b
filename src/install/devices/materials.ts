import {
  getInstallLocations,
  getMaterialInfo,
  getSubstitutes,
  type InstallLocation,
  type Substitutes,
} from '@/api/install/devices'
import type { GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { plainFailureToast } from '@/shell/http'

/** The pieces of all goods, or of those whose line passes the test. */
export const rowsOf = (
  { workGoodsInfo }: OrderRecord,
  test: (line: GoodsLine) => boolean = () => true,
): GoodsRow[] =>
  (workGoodsInfo ?? []).flatMap((goods) =>
    test(goods.workGoodsInfo ?? {}) ? (goods.workGoodsDetail ?? []) : [],
  )

export const isOwnBrand = (branded?: { brandCode?: string | null }) =>
  branded?.brandCode === config.QNINFOS_BRANDCODE

/** Whether the product centre confirms a property of a material; one that can't be read has none. */
export async function hasProperty(
  materialId: string | null | undefined,
  property: string,
  confirmation: string,
) {
  if (!materialId) return false
  const material = await getMaterialInfo(materialId).catch(plainFailureToast('获取物料信息失败'))
  return !!material?.materialProperties?.some(
    ({ propId, subDivisions }) =>
      propId === property && subDivisions?.some((part) => part.propId === confirmation),
  )
}

/** What may be fitted in place of a material: only the material itself unless the client accepts others. */
export function substitutesFor(materialId: string | null | undefined, all: Substitutes[] = []) {
  const entry = all.find(({ MaterialId }) => MaterialId === materialId)
  return {
    replaceIds: entry?.ReplaceIds ?? (materialId ? [materialId] : []),
    replaceNames: entry?.ReplaceNames,
  }
}

export const locationsFor = (
  { materialTypeCode }: { materialTypeCode?: string | null },
  all: InstallLocation[],
) => all.filter((location) => location.materialTypeCode === materialTypeCode)

/** The materials that may replace an order's fitted pieces, and the places in the car where they may be fitted. */
export async function lookUpMaterials(order: OrderRecord, moreIds: string[] = []) {
  const { customerId } = order.workOrderInfo
  const rows = rowsOf(order)
  const types = rows.map(({ materialTypeCode }) => materialTypeCode)
  const [substitutes = [], locations] = await Promise.all([
    getSubstitutes(customerId, [...rows.map(({ materialId }) => materialId), ...moreIds]),
    getInstallLocations({ customerId }, types),
  ])
  return { substitutes, locations }
}

export type Materials = Awaited<ReturnType<typeof lookUpMaterials>>

/** The pieces that have a code of their own. */
export const codedRows = (rows?: GoodsRow[] | null) =>
  (rows ?? []).filter(({ isCodeSingle }) => isCodeSingle === 1)
