import type { CodeRecord } from '@/api/codes'
import type { GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { simOf, type DeviceGroup } from '../deviceGroups'
import type { CodeSlot } from './codeSlot'
import { checkTurnPlatform } from './platform'
import { useSimLookup, type SimLookup } from './simLookup'

interface NewCodes<Row> extends Omit<SimLookup, 'stock'> {
  slotOf: (row: Row) => CodeSlot
  /** The slot of a card that the server has named. */
  foundCardSlot: (card: Row) => CodeSlot
  /** Whether the card in a new device is asked for; by default always. */
  bringsCard?: (device: Row) => boolean
}

/** The codes of the pieces that take the fitted ones' place, out of stock. */
export function useNewCodes<Row extends GoodsRow>(order: OrderRecord, codes: NewCodes<Row>) {
  const { slotOf, foundCardSlot, bringsCard = () => true, ...lookup } = codes
  const lookUpSim = useSimLookup(order.workOrderInfo.id)

  /** Fills a mate with the card that sits in its group's new device. */
  function fetchSim({ device }: DeviceGroup<Row>, card: Row) {
    const { warehouseId } = order.workOrderInfo
    const { materialIds, MaterialIds = materialIds, type, Type = type } = card.codeQueryModel ?? {}
    const stock = { warehouseIds: warehouseId ? [warehouseId] : [], materialIds: MaterialIds, type: Type }
    return lookUpSim({ device: slotOf(device), card: foundCardSlot(card) }, { stock, ...lookup })
  }

  /** Takes a new piece; a device brings its card along. */
  function takeCode(group: DeviceGroup<Row>, row: Row, record: CodeRecord) {
    slotOf(row).write(record)
    if (row !== group.device) return
    const sim = simOf(group)
    if (sim && bringsCard(row)) void fetchSim(group, sim)
    void checkTurnPlatform(order.workOrderInfo, slotOf(row))
  }

  return { fetchSim, takeCode }
}
