import { computed, reactive, ref, shallowRef } from 'vue'
import { getDefaultWarehouse, getWarehouses, type Warehouse } from '@/api/install/devicesWarehouses'
import type { OrderRecord, ServiceInfo } from '@/api/install/orderRecord'
import { nothingFound } from '@/components/pickers/texts'
import { failureToast, plainFailureToast } from '@/shell/http'
import { toast } from '@/shell/notice'

interface WarehousePolicy {
  order: () => OrderRecord
  /** Takes out the codes that came from the warehouse: another `person` works, it was `picked`, or is `unlisted`. */
  clearCodes: (cause: 'person' | 'picked' | 'unlisted') => void
  /** Whether the warehouse of the account `before` is lost; by default with any other account. */
  isOtherPerson?: (service: ServiceInfo, before: string) => boolean
  /**
   * The form offers a warehouse whatever the goods are: the order notes that once the list of our own people has
   * come, and when it fails the user isn't told why.
   */
  forAnyGoods?: boolean
}

const noDefault = '获取默认仓库失败，请手动选择'
const noOwnList = '获取施工人员负责仓库列表失败'
const noClientList = '获取客户仓库列表失败'

const isOtherAccount = ({ serviceCode }: ServiceInfo, before: string) => (serviceCode ?? '') !== before

/** The warehouse that an order's devices leave from, among those of whoever does the work. */
export function useWarehouses(policy: WarehousePolicy) {
  const { order, clearCodes, isOtherPerson = isOtherAccount, forAnyGoods } = policy
  const list = shallowRef<Warehouse[]>([])
  const loading = ref(false)
  const broken = ref(false)
  const chosenId = () => order().workOrderInfo.warehouseId
  /** Who was confirmed last, for each record that the screen has had. */
  const confirmed = new WeakMap<ServiceInfo, string>()
  let newest = 0

  function set(warehouse?: Warehouse) {
    Object.assign(order().workOrderInfo, {
      warehouseId: warehouse?.Id ?? null,
      warehouseName: warehouse?.Name ?? null,
    })
  }

  function pick(warehouse: Warehouse) {
    if (warehouse.Id === chosenId()) return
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

  /** Asks for the default and the list side by side; what was asked for somebody else counts for nothing. */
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

  /** For every "确认" of the team sheet; `applies`: this order takes anything from a warehouse. */
  async function teamConfirmed(applies = true) {
    const service = order().workServiceInfo ?? {}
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
    /** For code searches and scans. */
    ids: computed(() => (chosenId() ? [chosenId()!] : [])),
    name: computed(() => order().workOrderInfo.warehouseName),
    pick,
    /** Leaves the order without a warehouse; the codes are the caller's matter. */
    drop: () => set(),
    load,
    teamConfirmed,
  })
}

export type Warehouses = ReturnType<typeof useWarehouses>
