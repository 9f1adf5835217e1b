import type { CodeRecord } from '@/api/codes'
import type { GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { GoodsSource } from '@/order/codes'
import { groupPerDevice, isDevice, type DeviceGroup } from '../../deviceGroups'
import { slotIn } from '../codeSlot'
import { rowsOf } from '../materials'

export type Group = DeviceGroup<GoodsRow>

/** A goods that has devices. */
export interface DeviceCard {
  goods: GoodsLine
  /** All its pieces, those without a device too. */
  rows: GoodsRow[]
  groups: Group[]
}

export const cardsOf = ({ workGoodsInfo }: OrderRecord): DeviceCard[] =>
  (workGoodsInfo ?? [])
    .map(({ workGoodsInfo: goods, workGoodsDetail: rows }) => ({
      goods: goods ?? {},
      rows: rows ?? [],
      groups: groupPerDevice(rows),
    }))
    .filter(({ groups }) => groups.length)

export const hasBranchGoods = ({ workGoodsInfo }: OrderRecord) =>
  !!workGoodsInfo?.some(
    ({ workGoodsInfo: goods }) => goods?.goodsSource === GoodsSource.branch && goods.goodsType === 0,
  )

export const needsLocations = ({ workOrderInfo, workServiceInfo }: OrderRecord) =>
  !(clientTraits(workOrderInfo.customerId).noInstallPosition && workServiceInfo?.privoder === 1)

const unknownPlace = '未知'

/**
 * Some clients' own teams aren't asked where they fit a device: the servers then get "未知". Our team has to name the
 * place, so "未知" is taken out again when it does the work.
 */
export function markUnknownLocations(order: OrderRecord): void {
  if (!clientTraits(order.workOrderInfo.customerId).noInstallPosition) return
  const isAsked = needsLocations(order)
  for (const row of rowsOf(order).filter(isDevice))
    if (!isAsked) row.locationName = unknownPlace
    else if (row.locationName === unknownPlace) row.locationName = null
}

const codeFields = (record?: CodeRecord) => ({
  materialNo: record?.MaterialNO ?? null,
  actualMaterialId: record?.MaterialID ?? null,
  actualMaterialName: record?.MaterialName ?? null,
  warehouseId: record?.StockLocationId ?? null,
  warehouseName: record?.StockLocationName ?? null,
})

/** An installation writes the code on the row itself. */
export const slotOf = (row: GoodsRow) =>
  slotIn(row, codeFields, { code: () => row.materialNo, material: () => row.materialName })

export const clearCodes = (rows: GoodsRow[]) => rows.forEach((row) => slotOf(row).clear())
