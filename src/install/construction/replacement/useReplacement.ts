import { reactive, ref } from 'vue'
import { simOf } from '../../deviceGroups'
import { EditField } from '../../devices/cutStatus'
import { codedRows, isOwnBrand, lookUpMaterials, rowsOf } from '../../devices/materials'
import { checkTurnPlatform } from '../../devices/platform'
import { checkSimInfo } from '../../devices/simLookup'
import { useCutTest } from '../../devices/useCutTest'
import { useNewCodes } from '../../devices/useNewCodes'
import { useWarehouses } from '../../devices/useWarehouses'
import type { FormOrder } from '../form/formOrder'
import {
  clearDetailInfo,
  clearGoodsInfo,
  foundCardSlot,
  groupGoodsInfo,
  isMarked,
  newNumberOf,
  slotOf,
  type GoodsCard,
  type Group,
  type Row,
} from './pieces'

/** The devices that move to another car, and whether any of them is replaced on the way. */
export function useReplacement(order: FormOrder) {
  const { id } = order.workOrderInfo
  const cards = ref<GoodsCard[]>([])
  /** The answer to "是否更换设备". The order doesn't store it, only the marks of its pieces. */
  const isChange = ref(false)
  let newestLoad = 0

  const groupsOf = (some: GoodsCard[]) => some.flatMap(({ groups }) => groups)
  const cutTest = useCutTest<Row>({ orderId: id, groups: () => groupsOf(cards.value), numberOf: newNumberOf })

  const newCodes = useNewCodes<Row>(order, {
    slotOf,
    foundCardSlot,
    unknown: '未找到SIM卡信息，请手动输入。',
    notInStock: '获取到的sim卡不在库，请手动输入',
    stockFailed: '获取SIM卡不在库，请手动输入',
    keepsCard: true,
  })

  const warehouses = useWarehouses({
    order: () => order,
    forAnyGoods: true,
    clearCodes: (cause) =>
      cause === 'picked' ? rowsOf(order).forEach(clearGoodsInfo) : clearDetailInfo(order),
  })

  /** Continues what the stored order has begun: the cut test and the checks of new codes. */
  function resume({ goods }: GoodsCard, group: Group) {
    const device = slotOf(group.device)
    const sim = simOf(group)
    if (isOwnBrand(goods)) cutTest.resume(group)
    if (!isMarked(group.device)) return
    if (sim) checkSimInfo(id, { device, card: slotOf(sim) })
    void checkTurnPlatform(order.workOrderInfo, device)
  }

  async function load() {
    const own = ++newestLoad
    cards.value = []
    cutTest.load(order.workOrderInfo)
    const materials = await lookUpMaterials(order)
    const loaded = groupGoodsInfo(order, materials)
    await Promise.all(
      loaded.flatMap(({ goods, groups }) => groups.map((group) => cutTest.prepare(group, isOwnBrand(goods)))),
    )
    if (own !== newestLoad) return
    for (const row of codedRows(rowsOf(order)))
      if (isMarked(row)) isChange.value = true
      else if (isChange.value) clearGoodsInfo(row)
    cards.value = loaded
    for (const card of cards.value) for (const group of card.groups) resume(card, group)
  }

  function changeStatus(replaces: boolean) {
    isChange.value = replaces
    if (!replaces) warehouses.drop()
    for (const row of rowsOf(order)) {
      if (!replaces) row.isChange = 0
      if (!isMarked(row)) clearGoodsInfo(row)
    }
  }

  /** A user who gives up a passed cut test to change the answer has thereby answered "否". */
  async function answer(replaces: boolean) {
    const guarded = await cutTest.guard(EditField.Change)
    if (guarded !== 'refused') changeStatus(guarded === 'free' && replaces)
  }

  return reactive({ cards, isChange, cutTest, warehouses, load, answer, ...newCodes })
}

export type Replacement = ReturnType<typeof useReplacement>
