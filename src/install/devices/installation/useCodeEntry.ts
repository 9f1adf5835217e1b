import type { CodeRecord } from '@/api/codes'
import { reportEquipment } from '@/api/install/devices'
import type { GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { GoodsSource } from '@/order/codes'
import { cardOf } from '../../deviceGroups'
import { checkTurnPlatform } from '../platform'
import { useSimLookup } from '../simLookup'
import { slotOf, type Group } from './cards'
import { ownerOf } from './prepareRows'

/** Enters codes from stock for devices and their mates, the pieces that belong to them. */
export function useCodeEntry(orderId: string, order: () => OrderRecord, warehouseIds: () => string[]) {
  const lookUpSim = useSimLookup(orderId)

  function syncTBXData({ device }: Group, card: GoodsRow) {
    const info = order().workOrderInfo
    if (!clientTraits(info.customerId).equipmentReport || !device.materialNo || !card.materialNo) return
    reportEquipment(info, {
      equipmentNo: device.materialNo,
      equipmentName: device.actualMaterialName,
      simNo: card.materialNo,
    })
  }

  /** Looks up the SIM card that sits in the group's device, and enters it on `card`. */
  async function fetchSim(goods: GoodsLine, group: Group, card: GoodsRow) {
    const { materialIds, type } = card.codeQueryModel ?? {}
    const owner = ownerOf(order().workOrderInfo, goods)
    const notInStock =
      goods.goodsSource === GoodsSource.wholesale
        ? '获取到的sim卡不在该结算单位下,请手动输入'
        : '获取到的sim卡不在库,请手动输入'
    const found = await lookUpSim(
      { device: slotOf(group.device), card: slotOf(card) },
      {
        stock: { warehouseIds: warehouseIds(), materialIds, type, count: 10, ...owner },
        unknown: '未找到SIM卡信息, 请手动输入。',
        notInStock,
        keepsNumber: true,
        stockFailed: `${notInStock}, `,
      },
    )
    if (found) syncTBXData(group, card)
  }

  /** Enters a code. For a device that has mates, also looks up its SIM card and whether "转平台" is offered. */
  async function changeCode(goods: GoodsLine, group: Group, row: GoodsRow, record: CodeRecord) {
    const isSame = record.MaterialNO === row.materialNo
    slotOf(row).write(record)
    const card = cardOf(group)
    if (!card || (row !== group.device && row !== card)) return
    if (!isSame) syncTBXData(group, card)
    if (row === card) return
    // This number was looked up for the former device.
    if (!isSame) card.newSimMaterialNo = null
    // The same device keeps its card. Without one, the lookup has failed and is repeated.
    const keepsCard = isSame && card.materialNo
    await Promise.all([
      keepsCard || fetchSim(goods, group, card),
      checkTurnPlatform(order().workOrderInfo, slotOf(row)),
    ])
  }

  return { fetchSim, changeCode }
}
