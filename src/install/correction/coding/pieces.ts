import type { CodeQuery, CodeRecord } from '@/api/codes'
import type { CorrectedPiece, GoodsCodeInfo } from '@/api/install/codeCorrections'
import { reportEquipment, type InstallLocation, type Substitutes } from '@/api/install/devices'
import { cutTestFields, type CutTestState } from '@/api/install/devicesCutTest'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { cardOf, isDevice, type DeviceGroup } from '../../deviceGroups'
import { slotIn } from '../../devices/codeSlot'
import { checkTurnPlatform } from '../../devices/platform'
import { install } from '../../orderTypes'

/** Where the new code for a recorded piece is searched. */
export interface CodeSearch {
  codeQueryModel?: CodeQuery
  codeQueryWare?: string[]
  replaceNames?: string | null
}

export type Piece = CorrectedPiece & CodeSearch & CutTestState & { locationList?: InstallLocation[] }
export type Group = DeviceGroup<Piece>

const screenFields: string[] = [
  'codeQueryModel',
  'codeQueryWare',
  'replaceNames',
  'locationList',
  ...cutTestFields,
]

export const withoutScreenFields = (piece: Piece): CorrectedPiece =>
  Object.fromEntries(Object.entries(piece).filter(([field]) => !screenFields.includes(field)))

/** A piece from one of our warehouses is replaced from the order's, any other from the settlement unit's stock. */
export function codeSearchFor(
  piece: CorrectedPiece,
  substitutes: Substitutes[],
  { warehouseId, custSettleId }: Pick<GoodsCodeInfo, 'warehouseId'> & Pick<WorkOrderInfo, 'custSettleId'>,
): CodeSearch {
  const entry = substitutes.find(({ MaterialId }) => MaterialId === piece.materialId)
  const isFromWarehouse = /^wh/i.test(piece.warehouseId ?? '')
  return {
    replaceNames: entry?.ReplaceNames,
    codeQueryWare: isFromWarehouse && warehouseId ? [warehouseId] : [],
    codeQueryModel: {
      ...(entry && { materialIds: entry.ReplaceIds, Type: 1, Count: 10 }),
      ...(!isFromWarehouse && custSettleId && { CustSettleId: custSettleId }),
    },
  }
}

export const numberOf = (piece: Piece) => piece.newMaterialNo || piece.materialNo || piece.oldMaterialNo
export const nameOf = (piece: Piece) => piece.newMaterialName || piece.materialName || ''

const codeFields = (record?: CodeRecord) => ({
  newMaterialId: record?.MaterialID,
  newMaterialName: record?.MaterialName,
  newMaterialNo: record?.MaterialNO,
  newWarehouseId: record?.StockLocationId,
  newWarehouseName: record?.StockLocationName,
})

/** A correction writes the new code beside the recorded one. */
export const slotOf = (piece: Piece) =>
  slotIn(piece, codeFields, { code: () => piece.newMaterialNo, material: () => nameOf(piece) })

/** Takes over a code that was found or scanned, and reports a new one to clients who want that. */
export function chooseCode(order: WorkOrderInfo, group: Group, piece: Piece, record: CodeRecord): void {
  const isSame = record.MaterialNO === piece.newMaterialNo
  slotOf(piece).write(record)
  if (isDevice(piece)) void checkTurnPlatform(order, slotOf(piece))
  if (isSame || order.orderType !== install || !clientTraits(order.customerId).equipmentReport) return
  const card = cardOf(group)
  if (!isDevice(piece) && piece !== card) return
  const device = isDevice(piece) ? piece : group.device
  reportEquipment(order, {
    equipmentNo: numberOf(device),
    equipmentName: nameOf(device),
    simNo: card && numberOf(card),
  })
}
