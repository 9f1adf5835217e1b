import type { CorrectedPiece, GoodsCodeInfo, PartnerEntry, Remarks } from '@/api/install/codeCorrections'
import type { CutTestState } from '@/api/install/devicesCutTest'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { deviceGroups, simOf, type DeviceGroup } from '../../deviceGroups'
import { owesCutTest } from '../../devices/cutStatus'
import { isOwnBrand } from '../../devices/materials'
import { install, partnerOverhaul } from '../../orderTypes'

type Text = string | null | undefined
type TestedGroup = DeviceGroup<CorrectedPiece & CutTestState>

/** Fails when the new entry is the same as the recorded one. An empty entry corrects nothing, so it never fails. */
const repeats = (text: string, entered: Text, recorded: Text): Check => ({
  fails: () => entered && entered === recorded,
  text,
})
const sameRemark = ({ newRemark, remark }: Remarks) =>
  repeats('新施工备注不能与旧施工备注相同', newRemark, remark)
const sameCode = (entered: Text, recorded: Text) => repeats('新编码不能与旧编码相同', entered, recorded)
const samePlace = (entered: Text, recorded: Text) =>
  repeats('新安装位置不能与旧安装位置相同', entered, recorded)
const nothingToSave = '没有可以保存的修改'

export const remarkFault = (record: Remarks) =>
  firstFailure([sameRemark(record), { fails: () => !record.newRemark, text: nothingToSave }])

/** Ascending: numbers by their value, in front of codes with letters. */
export function byGroupCode({ groupCode: one }: CorrectedPiece, { groupCode: other }: CorrectedPiece) {
  const difference = Number(one) - Number(other)
  return isNaN(difference) ? String(one).localeCompare(String(other)) : difference
}

/** Groups the pieces of each goods apart, since every goods numbers its groups from the start. */
export function groupsOf<Row extends CorrectedPiece>(rows: Row[]): DeviceGroup<Row>[] {
  const keyOf = ({ workGoodsId, groupCode }: Row) => `${workGoodsId}-${groupCode}`
  return [...new Set(rows.map(keyOf))].flatMap((key) =>
    deviceGroups(rows.filter((row) => keyOf(row) === key)),
  )
}

/** The overhaul plans that put a new device or card into the car. */
const showOilE = ['F01', 'F02', 'F03', 'F04', 'F07']
export const takesCutTest = (orderType: string, { fixPlanFunCode }: CorrectedPiece) =>
  orderType === install || showOilE.includes(fixPlanFunCode ?? '')

export const hasNewNumber = (group: TestedGroup) =>
  !!(group.device.newMaterialNo || simOf(group)?.newMaterialNo)

export function devicesFault(record: GoodsCodeInfo, groups: TestedGroup[]) {
  const rows = record.detailList ?? []
  const isUntested = (group: TestedGroup) =>
    isOwnBrand(group.device) && hasNewNumber(group) && owesCutTest(group.device)
  return firstFailure([
    sameRemark(record),
    ...rows.flatMap((row) => [
      sameCode(row.newMaterialNo, row.materialNo),
      samePlace(row.newLocationId, row.locationId),
    ]),
    { fails: () => groups.some(isUntested), text: '断油电未测试完成，无法保存修改！' },
    {
      fails: () => !rows.some((row) => row.newMaterialNo || row.newLocationId || record.newRemark),
      text: nothingToSave,
    },
  ])
}

/** Of a partner's overhaul only the devices that were replaced can be corrected. */
export const isCorrectable = (orderType: string, entry: PartnerEntry) =>
  orderType !== partnerOverhaul || entry.workGoodsDetailOtherInfo?.solutionCode === 'Replace'

export function partnerFault(orderType: string, entries: PartnerEntry[], remarks: Remarks) {
  const isChanged = ({ workGoodsDetailOtherInfo: result, workGoodsDetailExtra: codes }: PartnerEntry) =>
    result?.newLocationName || codes?.some(({ newMaterialNo }) => newMaterialNo)
  return firstFailure([
    ...entries.flatMap(({ workGoodsDetailOtherInfo: result, workGoodsDetailExtra: codes }) => [
      samePlace(result?.newLocationName, result?.locationName),
      ...(codes ?? []).map((code) => sameCode(code.newMaterialNo, code.materialNo)),
    ]),
    sameRemark(remarks),
    {
      when: () => orderType !== partnerOverhaul || entries.some((entry) => isCorrectable(orderType, entry)),
      fails: () => !remarks.newRemark && !entries.some(isChanged),
      text: '请至少修改一项',
    },
  ])
}
