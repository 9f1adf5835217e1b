import type { CodeRecord } from '@/api/codes'
import type { FixDetail, GoodsEntry, GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { deviceGroups, isDevice, isSim, simOf, type DeviceGroup } from '../../deviceGroups'
import { codedRows, isOwnBrand, locationsFor, substitutesFor, type Materials } from '../../devices/materials'
import { noNewPiece, slotOn, stockFields } from '../../devices/newPiece'
import { numbersMissing } from '../../devices/useCutTest'
import { partsText } from '../../partsText'
import { setReferencesApart } from '../rows'
import { functionCodeOf, functionOf, replaces } from './plans'

export type Row = GoodsRow & { fixDetailInfo: FixDetail }

/** One fitted device with its mates: a card of the form. */
export interface Group extends DeviceGroup<Row> {
  goods: GoodsLine
  /** The device is in escrow, and its client has rules for that. */
  escrow: boolean
  /** The material in the paid goods could not be looked up: the same goods chosen again try it once more. */
  searchFailed?: boolean
}

export const newNumberOf = ({ fixDetailInfo }: GoodsRow) => fixDetailInfo?.newMaterialNo

/** A new piece is recorded with the fitted one's material; `newActualMaterialId` tells what came from stock. */
const piece = (row: Row, record: CodeRecord) => ({
  ...stockFields(record),
  materialNoTemp: record.MaterialNO,
  newMaterialId: row.materialId,
  newMaterialName: row.materialName,
  newMaterialPrice: row.materialPrice,
  newMaterialType: row.materialType,
  newMaterialTypeCode: row.materialTypeCode,
  newMaterialUnit: row.materialUnit,
  newGroupCode: row.groupCode,
})

export const slotOf = (row: Row) =>
  slotOn(row.fixDetailInfo, (record) => (record ? piece(row, record) : noNewPiece))

/** The slot for a SIM card that was looked up for a new device. Clearing it leaves the material of the new card. */
export const foundCardSlot = (card: Row) => ({
  ...slotOf(card),
  clear: () => void Object.assign(card.fixDetailInfo, stockFields(), { materialNoTemp: null }),
})

export function clearNewPieces(rows: GoodsRow[]): void {
  for (const { fixDetailInfo } of rows) if (fixDetailInfo) Object.assign(fixDetailInfo, noNewPiece)
}

/** The mates with a field for their new number. Nobody knows that of another brand's SIM card, so it has none. */
export const matesAsked = ({ device, mates }: DeviceGroup<Row>) =>
  mates.filter((mate) => isOwnBrand(device.fixDetailInfo) || !isSim(mate))

export function offersCutTest(group: Group): boolean {
  const { goods, device } = group
  const plan = functionOf(device)
  if (!device.cutOilE || !replaces(plan)) return false
  // The test also needs a SIM card's number: a new one, if the plan has a field for it, else the fitted one's.
  return (
    (isOwnBrand(goods) || isOwnBrand(device.fixDetailInfo)) && !!(plan.newMates || simOf(group)?.materialNo)
  )
}

/** A free replacement of a device in escrow renews all its pieces, and records whether the old ones were lost. */
export const isEscrowSwap = ({ escrow, device }: Group) =>
  escrow && functionCodeOf(device.fixDetailInfo.fixPlanCode) === 'F01'

/** The notice that names the new numbers which a cut test still lacks; undefined when it lacks none. */
export function missingForTest({ device, mates }: DeviceGroup<GoodsRow>): string | undefined {
  const hasDevice = !!newNumberOf(device)
  const hasMates = mates.every(newNumberOf)
  const { tested } = functionOf(device)
  if (tested === 'either' && !hasDevice && !hasMates) return numbersMissing
  if (tested === 'both' && !(hasDevice && hasMates)) return '请填写设备号和卡号'
  if (tested === 'device' && !hasDevice) return '请填写设备号'
  return tested === 'mates' && !hasMates ? '请填写卡号' : undefined
}

function openRow(row: GoodsRow, goods: GoodsLine, { substitutes, locations }: Materials, settleId: unknown) {
  row.fixDetailInfo ??= {}
  const detail = row.fixDetailInfo
  detail.isTurnPlatform = false
  if (!isDevice(row)) detail.materialNoTemp = detail.newMaterialNo
  if (isOwnBrand(goods)) Object.assign(detail, brandOf(goods))
  else if (row.workFixPartsRelation?.length) row.fixDetailParts = partsText(row, goods)
  if (detail.fixPlanCode) detail.fixPlanFunCode = functionCodeOf(detail.fixPlanCode)
  if (detail.fixDescCode) detail.fixDescParentCode = detail.fixDescCode.slice(0, -4)
  if (!detail.newLocationId && !detail.newLocationName) {
    detail.newLocationId = row.locationId
    detail.newLocationName = row.locationName
  }
  row.installTypeList = locationsFor(row, locations)
  setReferencesApart(row)

  const { replaceIds, replaceNames } = substitutesFor(row.materialId, substitutes)
  row.replaceNames = replaceNames ?? ''
  row.codeQueryModel = {
    defaultReplaceIds: replaceIds,
    MaterialIds: substitutesFor(detail.newMaterialId || row.materialId, substitutes).replaceIds,
    CustSettleId: settleId,
    Type: 1,
    Count: 10,
  }
}

const brandOf = ({ brandId, brandCode, brandName }: GoodsLine | FixDetail) => ({
  brandId,
  brandCode,
  brandName,
})

const unlistedPlace = 'locationsign'

/** An install location that is known only by its name is selected in the client's list, or added to it. */
function findPlace({ locationId, locationName, installTypeList = [], fixDetailInfo: detail }: Row) {
  if (locationId || !locationName) return
  const listed = installTypeList.find((location) => location.locationName === locationName)
  if (!listed) installTypeList.push({ id: unlistedPlace, locationId: '', locationName, text: locationName })
  if (!detail.newLocationId && detail.newLocationName === locationName)
    detail.newLocationId = listed ? listed.locationId : unlistedPlace
}

function findPaidGoods({ device, mates }: DeviceGroup<Row>, { fixGoodsInfos }: GoodsEntry) {
  const link =
    device.fixDetailInfo.workFixGoodsId || mates.find((mate) => !isDevice(mate))?.fixDetailInfo.workFixGoodsId
  // Goods on the row itself are newer than linked ones: the save on the way back doesn't run `linkGroups`.
  if (fixGoodsInfos?.length) device.fixGoodsInfo ??= fixGoodsInfos.find(({ id }) => id === link) ?? {}
  device.showPayGoodsList = !!functionOf(device).payListType
  if (device.showPayGoodsList) device.fixGoodsInfo ??= { saleName: null }
}

/** Completes the coded rows of a freshly read order, and groups them in the order of their devices. */
export function openGroups(order: OrderRecord, materials: Materials): Group[] {
  const { customerId, custSettleId } = order.workOrderInfo
  return (order.workGoodsInfo ?? []).flatMap((entry) => {
    const goods = entry.workGoodsInfo ?? {}
    const rows = codedRows(entry.workGoodsDetail)
    for (const row of rows) openRow(row, goods, materials, custSettleId)
    return deviceGroups(rows as Row[])
      .sort((one, other) => rows.indexOf(one.device) - rows.indexOf(other.device))
      .map((group) => {
        findPlace(group.device)
        findPaidGoods(group, entry)
        return { ...group, goods, escrow: clientTraits(customerId).escrow && !!group.device.isEscrow }
      })
  })
}

/** Gives the mates their device's plan, and ties the paid goods to the pieces that they pay for. */
export function linkGroups(order: OrderRecord, groups: Group[]): void {
  for (const { goods, device, mates } of groups) {
    const { payListType, newDevice, newMates } = functionOf(device)
    const { fixDetailInfo: detail, fixGoodsInfo: paid } = device
    const link = payListType && paid?.goodsPriceId ? [goods.id, device.id, device.groupCode].join('-') : ''
    if (paid) paid.id = link
    detail.workFixGoodsId = newDevice ? link : ''
    const { fixPlanId, fixPlanCode, fixPlanName, isLoss } = detail
    for (const mate of mates) {
      Object.assign(mate.fixDetailInfo, { ...brandOf(detail), fixPlanId, fixPlanCode, fixPlanName, isLoss })
      if (payListType && newMates && !isDevice(mate)) mate.fixDetailInfo.workFixGoodsId = link
      else mate.fixDetailInfo.workFixGoodsId &&= ''
    }
  }
  for (const entry of order.workGoodsInfo ?? [])
    entry.fixGoodsInfos = (entry.workGoodsDetail ?? []).flatMap(({ fixGoodsInfo: paid }) =>
      paid?.goodsPriceId ? paid : [],
    )
}
