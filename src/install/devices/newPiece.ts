import type { CodeRecord } from '@/api/codes'
import type { NewPiece } from '@/api/install/orderRecord'
import { slotIn } from './codeSlot'

/** An overhaul and a move leave the fitted piece as it is, and record its successor beside it. */

/** What the warehouse says of a new piece; without a record all is empty. */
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
