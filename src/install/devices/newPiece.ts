import type { CodeRecord } from '@/api/codes'
import type { NewPiece } from '@/api/install/orderRecord'
import { slotIn } from './codeSlot'

/** An overhaul and a move keep the record of the fitted piece, and write the new piece into fields beside it. */

/** The fields of a new piece that its stock record fills in; without a record they are emptied. */
export const stockFields = (record?: CodeRecord) => ({
  newMaterialNo: record?.MaterialNO ?? null,
  newActualMaterialId: record?.MaterialID ?? null,
  newActualMaterialName: record?.MaterialName ?? null,
  newWarehouseId: record?.StockLocationId ?? null,
  newWarehouseName: record?.StockLocationName ?? null,
})

export const noNewPiece = {
  ...stockFields(),
  materialNoTemp: null,
  newMaterialId: null,
  newMaterialName: null,
  newMaterialPrice: null,
  newMaterialType: null,
  newMaterialTypeCode: null,
  newMaterialUnit: null,
  newGroupCode: null,
}

export const slotOn = (piece: NewPiece, fields: (record?: CodeRecord) => NewPiece) =>
  slotIn(piece, fields, { code: () => piece.newMaterialNo, material: () => piece.newMaterialName })
