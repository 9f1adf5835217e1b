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

/** The codes that come out of stock for the devices of a goods and their mates. */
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

  /** Fills a mate with the card that sits in its group's device. */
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

  /** Takes a code for a device or a mate, with all that follows from it. */
  async function changeCode(goods: GoodsLine, group: Group, row: GoodsRow, record: CodeRecord) {
    slotOf(row).write(record)
    const card = cardOf(group)
    if (!card || (row !== group.device && row !== card)) return
    syncTBXData(group, card)
    if (row === card) return
    // That was the card of the device before.
    card.newSimMaterialNo = null
    await Promise.all([fetchSim(goods, group, card), checkTurnPlatform(order().workOrderInfo, slotOf(row))])
  }

  return { fetchSim, changeCode }
}
