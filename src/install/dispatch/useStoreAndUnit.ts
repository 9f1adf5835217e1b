import { ref, shallowRef } from 'vue'
import { serviceFailed } from '@/components/pickers/texts'
import { until } from '@vueuse/core'
import type { Store } from '@/api/customers'
import type { OrderRecord } from '@/api/install/orderRecord'
import { getOwnUnit, getUnits, matchStores, type SettlementUnit } from '@/api/settlement'
import { WorkStatus } from '@/api/workStatus'
import { failureToast } from '@/shell/http'
import { latestOf } from '@/shell/util/latest'
import { toast } from '@/shell/notice'
import { install } from '../orderTypes'
import { unitRefusal } from './unitRefusal'
import type { Variant } from './variants'

/**
 * The order's store and settlement unit, which may be missing when the client has pushed the order. After a choice of
 * the store its unit is looked up, and a unit is taken only when it can pay for the order's goods.
 */
export function useStoreAndUnit(order: OrderRecord, { listsUnits, refused }: Variant, isShown: boolean) {
  const info = order.workOrderInfo
  const mayChange = isShown && info.orderType === install && info.sourceType !== 0 && !order.auditType
  const units = shallowRef<SettlementUnit[]>([])
  const unitsFailed = ref(false)
  const busy = ref(false)
  /** The order's store is being matched: the answer replaces it, unless the user chooses one before. */
  let matching = false

  /** Wraps each request, so that only the newest choice goes on: an earlier one never gets its answer. */
  const answer = latestOf()
  const following =
    <Args extends unknown[]>(follow: (...args: Args) => Promise<unknown>) =>
    async (...args: Args) => {
      busy.value = true
      try {
        await follow(...args)
      } finally {
        busy.value = false
      }
    }

  const setStore = (store?: Store) => {
    info.custStoreId = store?.Id ?? ''
    info.custStoreName = store?.StoreName ?? ''
    info.custStoreCode = store?.StoreCode ?? ''
  }
  const setUnit = (unit?: SettlementUnit) => {
    info.custSettleId = unit?.Id ?? ''
    info.custSettleName = unit?.CustName ?? ''
    info.isCustomer = unit?.IsCustomer
    info.custCoopType = unit?.HardwareSupplier
  }

  async function takeUnit(unit: SettlementUnit) {
    try {
      const refusal = await answer(unitRefusal(unit, order.workGoodsInfo ?? []))
      setUnit(refusal ? undefined : unit)
      if (refusal) toast(refusal)
    } catch (failure) {
      setUnit()
      failureToast(refused)(failure)
    }
  }

  async function listUnits(): Promise<SettlementUnit[]> {
    unitsFailed.value = false
    if (!info.custStoreId) return []
    const found = await answer(getUnits(info.custStoreId)).catch(failureToast(serviceFailed))
    unitsFailed.value = !found
    if (!found) return []
    units.value = found
    if (!found.length) toast('未获取到结算单位，请联系运维人员')
    return found
  }

  /** If the store has only one unit, orders with `sourceType` 2 take it without asking the user. */
  async function listAndTakeOnlyUnit() {
    const found = await listUnits()
    if (found.length === 1 && info.sourceType === 2) await takeUnit(found[0]!)
  }

  async function takeStore(store: Store) {
    matching = false
    setStore(store)
    setUnit()
    units.value = []
    const own = await answer(getOwnUnit(store.Id, { SystemName: 1 })).catch(
      failureToast('根据结算单位匹配规则匹配结算单位失败,'),
    )
    if (own === undefined) return
    if (!own) return listAndTakeOnlyUnit()
    units.value = [own]
    info.hardwareSupplier = own.HardwareSupplier
    await takeUnit(own)
  }

  async function matchStore() {
    matching = true
    const stores = await answer(matchStores(order)).catch(failureToast('根据门店匹配规则匹配门店失败,'))
    matching = false
    if (!stores) return
    if (stores.length === 1) return takeStore(stores[0]!)
    setStore()
    setUnit()
    units.value = []
    toast('未匹配到门店，请手动选择')
  }

  const start = following(async () => {
    const { custStoreId } = info
    if (info.workStatus === WorkStatus.awaitingDispatch) await matchStore()
    if (listsUnits && custStoreId) await listAndTakeOnlyUnit()
  })
  if (mayChange) void start()

  const offer = following(listUnits)
  const pickStore = following(takeStore)

  return {
    mayChange,
    units,
    unitsFailed,
    busy,
    pickStore,
    /** The present store chosen once more: looks for a missing unit, or keeps a matched store from replacing it. */
    retryStore: (store: Store) => {
      if (matching || !(busy.value || info.custSettleId)) void pickStore(store)
    },
    pickUnit: following(takeUnit),
    /** For the unit picker's `mayOpen`: loads the store's units when there are none yet. */
    offerUnits: () => {
      if (!units.value.length && !busy.value) void offer()
      return true
    },
    settled: () => until(busy).toBe(false),
  }
}
