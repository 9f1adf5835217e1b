import type { CodeRecord } from '@/api/codes'
import type { GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { GoodsSource } from '@/order/codes'
import { deviceGroups, isDevice, type DeviceGroup } from '../../deviceGroups'
import type { CodeSlot } from '../codeSlot'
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
      groups: deviceGroups(rows),
    }))
    .filter(({ groups }) => groups.length)

export const hasBranchGoods = ({ workGoodsInfo }: OrderRecord) =>
  !!workGoodsInfo?.some(
    ({ workGoodsInfo: goods }) => goods?.goodsSource === GoodsSource.branch && goods.goodsType === 0,
  )

export const needsLocations = ({ workOrderInfo, workServiceInfo }: OrderRecord) =>
  !(clientTraits(workOrderInfo.customerId).noInstallPosition && workServiceInfo?.privoder === 1)

/** Where nobody is asked for the places, the servers still want one. */
export function markUnknownLocations(order: OrderRecord): void {
  if (!needsLocations(order)) for (const row of rowsOf(order).filter(isDevice)) row.locationName = '未知'
}

/** An installation writes the code on the row itself. */
export function slotOf(row: GoodsRow): CodeSlot {
  const write = (record?: CodeRecord) => {
    row.materialNo = record?.MaterialNO ?? null
    row.actualMaterialId = record?.MaterialID ?? null
    row.actualMaterialName = record?.MaterialName ?? null
    row.warehouseId = record?.StockLocationId ?? null
    row.warehouseName = record?.StockLocationName ?? null
  }
  return {
    code: () => row.materialNo,
    material: () => row.materialName,
    findings: row,
    write,
    clear: () => write(),
  }
}

export const clearCodes = (rows: GoodsRow[]) => rows.forEach((row) => slotOf(row).clear())
