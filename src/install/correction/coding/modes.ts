import { reactive } from 'vue'
import {
  getGoodsCodeInfo,
  getPartnerDetail,
  getServiceRemark,
  saveMateCode,
  savePartnerCorrection,
  saveServiceRemark,
  type GoodsCodeInfo,
} from '@/api/install/codeCorrections'
import { getInstallLocations, getSubstitutes } from '@/api/install/devices'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { toast } from '@/shell/notice'
import { simOf } from '../../deviceGroups'
import { locationsFor } from '../../devices/materials'
import type { CutTest } from '../../devices/useCutTest'
import { install } from '../../orderTypes'
import { codeSearchFor, numberOf, withoutScreenFields, type Group, type Piece } from './pieces'
import { byGroupCode, devicesFault, groupsOf, partnerFault, remarkFault, takesCutTest } from './rules'

// The three ways to correct recorded work. Each reads what the screen shows, and knows how to check and save it.

async function readGroups(
  order: WorkOrderInfo,
  record: GoodsCodeInfo,
  cutTest: CutTest<Piece>,
): Promise<Group[]> {
  const pieces: Piece[] = record.detailList ?? []
  const materialIds = pieces.map(({ materialId }) => materialId)
  const types = pieces.map(({ materialTypeCode }) => materialTypeCode)
  cutTest.load(order)
  const [substitutes = materialIds.map((id) => ({ MaterialId: id, ReplaceIds: id ? [id] : [] })), locations] =
    await Promise.all([
      getSubstitutes(order.customerId, materialIds),
      getInstallLocations({ customerId: order.customerId }, types),
    ])
  const stock = { warehouseId: record.warehouseId, custSettleId: order.custSettleId }
  pieces.sort(byGroupCode)
  for (const piece of pieces) {
    piece.isTurnPlatform = false
    piece.locationList = locationsFor(piece, locations)
    if (piece.fixPlanCode) piece.fixPlanFunCode = piece.fixPlanCode.split('-')[1] ?? ''
    if (piece.materialNo) Object.assign(piece, codeSearchFor(piece, substitutes, stock))
  }
  const groups = groupsOf(pieces)
  for (const group of groups) {
    // The test needs the number of the SIM card. A card without one has no field to enter it either.
    const card = simOf(group)
    const isNumbered = !!card && !!numberOf(card)
    await cutTest.prepare(group, isNumbered && takesCutTest(order.orderType, group.device))
  }
  return groups
}

/** For our own installations and overhauls: codes from stock, install locations and the remark. */
export async function readDevices(order: WorkOrderInfo, cutTest: CutTest<Piece>) {
  const stored = await getGoodsCodeInfo(order)
  if (!stored) return undefined
  const record = reactive({ ...stored, appCode: order.appCode })
  const devices = reactive({
    /** Undefined when the data for them could not be loaded. */
    groups: [] as Group[] | undefined,
    searching: false,
    async find(): Promise<void> {
      devices.searching = true
      devices.groups = await readGroups(order, record, cutTest).catch(() => undefined)
      devices.searching = false
    },
  })
  if (record.detailList?.length) await devices.find()
  else toast('该工单没有可进行录错修改的施工信息')
  return {
    mode: 'devices' as const,
    order,
    record,
    devices,
    wrong: () => devicesFault(record, devices.groups ?? []),
    send: () => saveMateCode({ ...record, detailList: record.detailList?.map(withoutScreenFields) }),
    done: record.orderType === install ? '加装工单施工信息修改成功' : '自营检修工单施工信息修改成功',
    wait: 1000,
  }
}

/** For the work of partners: codes and install locations as plain text, and the remark. */
export async function readPartnerWork(order: WorkOrderInfo) {
  const stored = await getPartnerDetail(order.id)
  if (!stored) return undefined
  const { items, remarks } = reactive({
    items: stored.multipleGoodsModel ?? [],
    remarks: stored.workserviceinfo ?? {},
  })
  const entries = items.flatMap(({ workGoodsDetailOther }) => workGoodsDetailOther ?? [])
  for (const entry of entries) {
    entry.workGoodsDetailOtherInfo = { ...entry.workGoodsDetailOtherInfo, newLocationName: '' }
    for (const code of entry.workGoodsDetailExtra ?? []) code.newMaterialNo = ''
  }
  return {
    mode: 'partner' as const,
    order,
    items,
    remarks,
    wrong: () => partnerFault(order.orderType, entries, remarks),
    send: () => savePartnerCorrection(order, entries, remarks),
    done: '施工信息修改成功',
    wait: 1000,
  }
}

/** For work without codes: only the remark. */
export async function readRemark({ id }: WorkOrderInfo) {
  const stored = await getServiceRemark(id)
  if (!stored) return undefined
  const record = reactive(stored)
  return {
    mode: 'remark' as const,
    record,
    wrong: () => remarkFault(record),
    send: () => saveServiceRemark(record),
    done: '施工备注修改成功',
    wait: 0,
  }
}
