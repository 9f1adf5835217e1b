import type { CodeRecord } from '@/api/codes'
import type { GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { simOf, type DeviceGroup } from '../deviceGroups'
import type { CodeSlot } from './codeSlot'
import { checkTurnPlatform } from './platform'
import { useSimLookup, type SimLookup } from './simLookup'

interface NewCodes<Row> extends Omit<SimLookup, 'stock'> {
  slotOf: (row: Row) => CodeSlot
  /** The slot for a SIM card that was looked up; it may leave fields alone that `slotOf` writes or clears. */
  foundCardSlot: (card: Row) => CodeSlot
  /** Whether the card in a new device is asked for; by default always. */
  bringsCard?: (device: Row) => boolean
}

/** Enters codes from stock for the pieces that replace the fitted ones. */
export function useNewCodes<Row extends GoodsRow>(order: OrderRecord, codes: NewCodes<Row>) {
  const { slotOf, foundCardSlot, bringsCard = () => true, ...lookup } = codes
  const lookUpSim = useSimLookup(order.workOrderInfo.id)

  /** Looks up the SIM card that sits in the group's new device, and enters it for `card`. */
  function fetchSim({ device }: DeviceGroup<Row>, card: Row) {
    const { warehouseId } = order.workOrderInfo
    const { materialIds, MaterialIds = materialIds, type, Type = type } = card.codeQueryModel ?? {}
    const stock = { warehouseIds: warehouseId ? [warehouseId] : [], materialIds: MaterialIds, type: Type }
    return lookUpSim({ device: slotOf(device), card: foundCardSlot(card) }, { stock, ...lookup })
  }

  /** Enters a new piece. For a device, also looks up its SIM card and whether "转平台" is offered. */
  function takeCode(group: DeviceGroup<Row>, row: Row, record: CodeRecord) {
    const isSame = record.MaterialNO === slotOf(row).code()
    slotOf(row).write(record)
    if (row !== group.device) return
    const sim = simOf(group)
    // The same device keeps its card. Without one, the lookup has failed and is repeated.
    const keepsCard = isSame && sim && slotOf(sim).code()
    if (sim && !keepsCard && bringsCard(row)) void fetchSim(group, sim)
    void checkTurnPlatform(order.workOrderInfo, slotOf(row))
  }

  return { fetchSim, takeCode }
}
