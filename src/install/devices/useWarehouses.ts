import { until } from '@vueuse/core'
import { computed, reactive, ref, shallowRef } from 'vue'
import { getDefaultWarehouse, getWarehouses, type Warehouse } from '@/api/install/devicesWarehouses'
import type { OrderRecord, ServiceInfo } from '@/api/install/orderRecord'
import { nothingFound } from '@/components/pickers/texts'
import { failureToast, plainFailureToast } from '@/shell/http'
import { toast } from '@/shell/notice'

interface WarehousePolicy {
  order: () => OrderRecord
  /**
   * Clears the codes that came from the former warehouse: another `person` does the work, another warehouse was
   * `picked`, or the former one is `unlisted` for whoever does the work.
   */
  clearCodes: (cause: 'person' | 'picked' | 'unlisted') => void
  /** Whether the warehouse chosen for the account `before` no longer fits; by default when the account has changed. */
  isOtherPerson?: (service: ServiceInfo, before: string) => boolean
  /**
   * The form offers a warehouse for any goods: `hideWare` becomes false once the list for our own team has come. If
   * that list fails, the notice doesn't give the server's reason.
   */
  forAnyGoods?: boolean
}

const noDefault = '获取默认仓库失败，请手动选择'
const noOwnList = '获取施工人员负责仓库列表失败'
const noClientList = '获取客户仓库列表失败'

/** "本人" may write an account in other letters than the order had it. */
const isOtherAccount = ({ serviceCode }: ServiceInfo, before: string) =>
  (serviceCode ?? '').toUpperCase() !== before.toUpperCase()

/** The warehouse from which an order's devices come, chosen among those of whoever does the work. */
export function useWarehouses(policy: WarehousePolicy) {
  const { order, clearCodes, isOtherPerson = isOtherAccount, forAnyGoods } = policy
  const list = shallowRef<Warehouse[]>([])
  const loading = ref(false)
  const broken = ref(false)
  const chosenId = () => order().workOrderInfo.warehouseId
  /** The account that was confirmed last, for each record that the screen has loaded. */
  const confirmed = new WeakMap<ServiceInfo, string>()
  let newest = 0

  function set(warehouse?: Warehouse) {
    Object.assign(order().workOrderInfo, {
      warehouseId: warehouse?.Id ?? null,
      warehouseName: warehouse?.Name ?? null,
    })
  }

  function pick(warehouse: Warehouse) {
    set(warehouse)
    clearCodes('picked')
  }

  async function loadDefault(isCurrent: () => boolean) {
    try {
      const found = await getDefaultWarehouse(order())
      if (!isCurrent()) return
      if (!found) toast(noDefault)
      else if (!chosenId()) set(found)
    } catch (failure) {
      if (isCurrent()) plainFailureToast(noDefault)(failure)
    }
  }

  async function loadList(isCurrent: () => boolean) {
    const isOwnTeam = order().workServiceInfo?.privoder === 0
    const noList = isOwnTeam ? noOwnList : noClientList
    const tellsWhy = isOwnTeam && !forAnyGoods
    try {
      const found = await getWarehouses(order())
      if (!isCurrent()) return
      if (!found) return toast(tellsWhy ? nothingFound : noList)
      list.value = found
      if (isOwnTeam && forAnyGoods) order().workOrderInfo.hideWare = false
      if (!found.length) toast(noList)
      if (!chosenId() || found.some(({ Id }) => Id === chosenId())) return
      set()
      clearCodes('unlisted')
    } catch (failure) {
      if (!isCurrent()) return
      broken.value = true
      ;(tellsWhy ? failureToast : plainFailureToast)(noList)(failure)
    }
  }

  /** Loads the default warehouse and the list side by side. Answers for a former team or person are dropped. */
  async function load() {
    const who = () => [order().workServiceInfo?.privoder, order().workServiceInfo?.serviceCode].join()
    const own = ++newest
    const askedFor = who()
    const isCurrent = () => own === newest && who() === askedFor
    list.value = []
    loading.value = true
    broken.value = false
    await Promise.all([
      loadDefault(isCurrent),
      loadList(isCurrent).finally(() => own === newest && (loading.value = false)),
    ])
  }

  /** To be called at every "确认" of the team sheet. `applies`: whether this order takes anything from a warehouse. */
  async function teamConfirmed(applies = true) {
    const service = order().workServiceInfo ?? {}
    // `preSrviceCode` is the account that the order had when it was loaded.
    const before = confirmed.get(service) ?? service.preSrviceCode ?? ''
    confirmed.set(service, service.serviceCode ?? '')
    if (!applies) return
    if (isOtherPerson(service, before)) {
      set()
      clearCodes('person')
    }
    await load()
  }

  return reactive({
    list,
    loading,
    /** The list could not be read. */
    broken,
    /** The chosen warehouse as a list, for code searches and scans. */
    ids: computed(() => (chosenId() ? [chosenId()!] : [])),
    name: computed(() => order().workOrderInfo.warehouseName),
    pick,
    /** Removes the warehouse from the order; the codes are left to the caller. */
    drop: () => set(),
    load,
    /** For a submit: waits for the list, which may yet clear the warehouse and its codes. */
    settled: () => until(loading).toBe(false),
    teamConfirmed,
  })
}

export type Warehouses = ReturnType<typeof useWarehouses>
