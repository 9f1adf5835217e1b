import type { CodeRecord } from '@/api/codes'
import type { GoodsLine, GoodsRow, NewPiece, OrderRecord } from '@/api/install/orderRecord'
import { deviceGroups, type DeviceGroup } from '../../deviceGroups'
import { codedRows, locationsFor, rowsOf, substitutesFor, type Materials } from '../../devices/materials'
import { noNewPiece, slotOn, stockFields } from '../../devices/newPiece'

export type Row = GoodsRow & { workFixGoodsDetail: NewPiece }
export type Group = DeviceGroup<Row>

export interface GoodsCard {
  goods: GoodsLine
  groups: Group[]
}

export const newNumberOf = ({ workFixGoodsDetail }: GoodsRow) => workFixGoodsDetail?.newMaterialNo

/** Whether a piece is marked as replaced. The servers go by this mark alone. */
export const isMarked = ({ isChange }: GoodsRow) => isChange === 1

const codeFields = (row: GoodsRow, record?: CodeRecord) => ({
  ...stockFields(record),
  newMaterialId: record?.MaterialID ?? null,
  newMaterialName: record?.MaterialName ?? null,
  newMaterialTypeCode: record ? row.materialTypeCode : null,
})

export const slotOf = (row: GoodsRow) =>
  slotOn(row.workFixGoodsDetail ?? {}, (record) => codeFields(row, record))

/** The slot for a SIM card that was looked up for a new device. It leaves the material of the new card alone. */
export const foundCardSlot = (card: Row) => slotOn(card.workFixGoodsDetail, stockFields)

/** Clears the new code of one piece. */
export const clearGoodsInfo = (row: GoodsRow) =>
  void Object.assign(row.workFixGoodsDetail ?? {}, codeFields(row), { isTurnPlatform: false })

/** Clears all that is known of the new pieces, except for their places, reasons and marks. */
export function clearDetailInfo(order: OrderRecord): void {
  for (const row of rowsOf(order))
    Object.assign(row.workFixGoodsDetail ?? {}, noNewPiece, { isTurnPlatform: false })
}

/** Marks a piece as replaced if its new number differs from the fitted one; without a new number it loses the mark. */
export function formatData(order: OrderRecord): void {
  for (const row of rowsOf(order)) {
    if (!newNumberOf(row) && isMarked(row)) row.isChange = 0
    if (!newNumberOf(row) || newNumberOf(row) === row.materialNo) continue
    row.isChange = 1
    row.workFixGoodsDetail!.newMaterialTypeCode = row.materialTypeCode
  }
}

/** Completes the coded rows of a freshly read order, and groups them goods by goods. */
export function groupGoodsInfo(order: OrderRecord, { substitutes, locations }: Materials): GoodsCard[] {
  for (const row of codedRows(rowsOf(order))) {
    row.workFixGoodsDetail ??= {}
    row.workFixGoodsDetail.isTurnPlatform = false
    row.installTypeList = locationsFor(row, locations)
    Object.assign(row, substitutesFor(row.materialId, substitutes))
    row.codeQueryModel = {
      defaultReplaceIds:
        substitutes.find(({ MaterialId }) => MaterialId === row.materialId)?.ReplaceIds ?? [],
      materialIds: row.replaceIds,
      custSettleId: order.workOrderInfo.custSettleId,
      type: 1,
      Count: 10,
    }
  }
  return (order.workGoodsInfo ?? []).flatMap(({ workGoodsInfo: goods, workGoodsDetail: rows }) =>
    rows ? { goods: goods ?? {}, groups: deviceGroups(codedRows(rows) as Row[]) } : [],
  )
}
