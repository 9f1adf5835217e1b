import type { CodeRecord } from '@/api/codes'
import { reportEquipment } from '@/api/install/devices'
import type { GoodsLine, GoodsRow, WorkOrderInfo } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { GoodsSource } from '@/order/codes'
import { cardOf } from '../../deviceGroups'
import { checkTurnPlatform } from '../platform'
import { lookUpSim } from '../simLookup'
import { slotOf, type Group } from './cards'
import { ownerOf } from './prepareRows'

interface EntryPlace {
  order: WorkOrderInfo
  goods: GoodsLine
  group: Group
  warehouseIds: string[]
}

function syncTBXData({ order, group: { device } }: EntryPlace, card: GoodsRow) {
  if (!clientTraits(order.customerId).equipmentReport || !device.materialNo || !card.materialNo) return
  reportEquipment(order, {
    equipmentNo: device.materialNo,
    equipmentName: device.actualMaterialName,
    simNo: card.materialNo,
  })
}

/** Fills a mate with the card that sits in its group's device. */
export async function fetchSim(place: EntryPlace, card: GoodsRow): Promise<void> {
  const { order, goods, group, warehouseIds } = place
  const { materialIds, type } = card.codeQueryModel ?? {}
  const notInStock =
    goods.goodsSource === GoodsSource.wholesale
      ? '获取到的sim卡不在该结算单位下,请手动输入'
      : '获取到的sim卡不在库,请手动输入'
  const found = await lookUpSim(
    order.id,
    { device: slotOf(group.device), card: slotOf(card) },
    {
      stock: { warehouseIds, materialIds, type, count: 10, ...ownerOf(order, goods) },
      unknown: '未找到SIM卡信息, 请手动输入。',
      notInStock,
      keepsNumber: true,
      stockFailed: `${notInStock}, `,
    },
  )
  if (found) syncTBXData(place, card)
}

/** Takes a code out of stock for a device or a mate, with all that follows from it. */
export async function changeCode(place: EntryPlace, row: GoodsRow, record: CodeRecord): Promise<void> {
  slotOf(row).write(record)
  if (row !== place.group.device) return syncTBXData(place, row)
  const card = cardOf(place.group)
  if (!card) return
  // That was the card of the device before.
  card.newSimMaterialNo = null
  syncTBXData(place, card)
  await Promise.all([fetchSim(place, card), checkTurnPlatform(place.order, slotOf(row))])
}
