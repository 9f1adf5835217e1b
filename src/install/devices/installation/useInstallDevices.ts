import { computed, reactive, ref } from 'vue'
import type { Brand } from '@/api/install/devices'
import { OilElectricStatus } from '@/api/install/devicesCutTest'
import type { GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { GoodsSource } from '@/order/codes'
import { confirmDialog } from '@/shell/notice'
import { isSim, simOf } from '../../deviceGroups'
import { EditField } from '../cutStatus'
import { isOwnBrand, rowsOf } from '../materials'
import { checkTurnPlatform } from '../platform'
import { checkSimInfo, confirmSimMismatch } from '../simLookup'
import { useCutTest } from '../useCutTest'
import { useWarehouses } from '../useWarehouses'
import { cardsOf, clearCodes, hasBranchGoods, slotOf, type DeviceCard } from './cards'
import { findLocations, findSubstitutes, tidyRows } from './prepareRows'
import { useCodeEntry } from './useCodeEntry'

/** The devices that an install order puts into a car: their brands, sources, warehouse, codes and tests. */
export function useInstallDevices(orderId: string, order: () => OrderRecord) {
  /** Empty until the rows are ready to be shown. */
  const cards = ref<DeviceCard[]>([])
  const warehouseShow = ref(false)
  let newestLoad = 0

  const cutTest = useCutTest<GoodsRow>({
    orderId,
    groups: () => cards.value.flatMap(({ groups }) => groups),
    numberOf: (row) => row.materialNo,
  })
  const warehouses = useWarehouses({ order, clearCodes: () => clearCodes(rowsOf(order())) })

  const codeEntry = useCodeEntry(orderId, order, () => warehouses.ids)

  async function prepareTests(record: OrderRecord) {
    cutTest.load(record.workOrderInfo)
    const groups = cardsOf(record).flatMap((card) => card.groups)
    await Promise.all(groups.map((group) => cutTest.prepare(group)))
  }

  /** To be called for every record that was loaded: prepares its rows and tests. */
  async function load() {
    const record = order()
    const own = ++newestLoad
    cards.value = []
    tidyRows(record)
    await Promise.all([prepareTests(record), findSubstitutes(record), findLocations(record)])
    if (own !== newestLoad) return
    cards.value = cardsOf(record)
    for (const { goods, groups } of cards.value)
      for (const group of groups) {
        const device = slotOf(group.device)
        const sim = simOf(group)
        if (sim && group.device.isCodeSingle === 1) checkSimInfo(orderId, { device, card: slotOf(sim) })
        void checkTurnPlatform(record.workOrderInfo, device)
        if (isOwnBrand(goods)) cutTest.resume(group)
      }
  }

  /** To be called at every "确认" of the team sheet. */
  function teamConfirmed() {
    const isOwnTeam = order().workServiceInfo?.privoder === 0
    warehouseShow.value = !isOwnTeam || rowsOf(order()).some(({ isCodeSingle }) => isCodeSingle !== 0)
    return warehouses.teamConfirmed(warehouseShow.value && hasBranchGoods(order()))
  }

  /** Changes a goods' source from the branch warehouses to wholesale, which can't be undone. */
  async function changeSource({ goods, groups }: DeviceCard) {
    if (cutTest.status() === OilElectricStatus.CutSuccess) return void cutTest.guard(EditField.Source)
    const costsTest =
      cutTest.status() === OilElectricStatus.RecoverySuccess && groups.some(({ device }) => device.cutOilE)
    const message = costsTest
      ? '变更后将不再允许变更，且需重新测试断油电，确认变更吗？'
      : '更改后将不再允许变更，确定更改吗？'
    if (!(await confirmDialog({ title: '变更设备来源', message }))) return

    const info = order().workOrderInfo
    cutTest.reset(groups)
    goods.goodsSource = GoodsSource.wholesale
    for (const { device, mates } of groups) {
      const rows = [device, ...mates.filter((mate, place) => place === 0 || isSim(mate))]
      clearCodes(rows)
      for (const row of rows) row.codeQueryModel = { ...row.codeQueryModel, custSettleId: info.custSettleId }
    }
    if (hasBranchGoods(order())) return
    warehouses.drop()
    info.hideWare = true
  }

  function confirmBrand({ goods, rows }: DeviceCard, { brandId, brandCode, brandName }: Brand) {
    const info = order().workOrderInfo
    goods.brandId = brandId
    goods.brandCode = brandCode
    goods.brandName = brandName
    clearCodes(rows)
    // The card that was looked up for the former brand's device.
    for (const row of rows) row.newSimMaterialNo = null
    if (!isOwnBrand(goods)) return void (goods.goodsSource = null)
    goods.goodsSource = GoodsSource.branch
    goods.goodsType = 0
    if (info.hideWare) void warehouses.load()
    info.hideWare = false
  }

  return reactive({
    order: computed(order),
    cards,
    cutTest,
    warehouses,
    /** A warehouse is offered and required only when the order and its team take something from one. */
    showsWarehouse: computed(() => warehouseShow.value && !order().workOrderInfo.hideWare),
    load,
    findLocations: () => findLocations(order()),
    teamConfirmed,
    changeSource,
    confirmBrand,
    ...codeEntry,
    /** To be called before a submit: asks about SIM cards that are not those of their devices. */
    checkSimNo: () => confirmSimMismatch(rowsOf(order()).filter(isSim).map(slotOf)),
  })
}

export type InstallDevices = ReturnType<typeof useInstallDevices>
