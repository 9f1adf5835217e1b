import { until } from '@vueuse/core'
import { ref, shallowRef } from 'vue'
import type { Customer, CustomerFields, Store } from '@/api/customers'
import { getOwnUnit, getUnits, type SettlementUnit } from '@/api/settlement'
import { nothingFound } from '@/components/pickers/texts'
import { plainFailureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import type { Check } from '@/shell/screen/checks'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { latest } from '@/shell/util/latest'

interface ChainOptions {
  /** The user has chosen a customer, store or unit: the screen now empties its own fields that depend on it. */
  onPick?: (level: 'customer' | 'store' | 'unit') => void
  /** The present store was chosen once more: the screen now repeats its own lookups for it that have failed. */
  onAgain?: () => void
  /** A unit has been found or chosen: the screen can copy further fields from it. */
  onUnit?: (unit: SettlementUnit) => void
  /** The lookup of a store's unit has failed; by default a toast says so. */
  unitsFailed?: (failure: unknown) => void
}

/** The customer of a new order, his store and the unit that pays for it. `<CustomerFields>` shows them. */
export function useCustomerChain(record: () => CustomerFields, options: ChainOptions = {}) {
  const { onPick, onAgain, onUnit, unitsFailed = plainFailureToast('接口异常,请稍后再试') } = options
  /** The units to choose from; empty unless the store has several. */
  const units = shallowRef<SettlementUnit[]>([])
  const failed = ref(false)
  /** False while a lookup runs whose unit an order would lack. */
  const settled = ref(true)
  const screen = useScreenState()
  const askOwn = latest(getOwnUnit)
  const askAll = latest(getUnits)
  const write = (fields: CustomerFields) => Object.assign(record(), fields)

  function takeUnit(unit: SettlementUnit) {
    write({ custSettleId: unit.Id, custSettleName: unit.CustName, isCustomer: unit.IsCustomer })
    onUnit?.(unit)
  }

  /** Ignores the answer of a lookup that still runs. */
  function forget() {
    askOwn.forget()
    askAll.forget()
    settled.value = true
  }

  function dropUnit() {
    forget()
    units.value = []
    failed.value = false
    write({ custSettleId: null, custSettleName: null })
  }

  function missed(failure: unknown) {
    failed.value = true
    unitsFailed(failure)
  }

  /** Finds the unit of the record's store. The screen's actions wait for it if the record has none yet. */
  async function lookUp() {
    const { custStoreId, custSettleId } = record()
    if (!custStoreId) return
    settled.value = !!custSettleId
    addPendingTask(screen, until(settled).toBe(true))
    await findUnit(custStoreId).finally(() => (settled.value = true))
  }

  async function findUnit(custStoreId: string) {
    failed.value = false
    const own = await askOwn(custStoreId).catch(missed)
    if (own) return takeUnit(own)
    if (own === undefined) return
    const found = await askAll(custStoreId).catch(missed)
    if (!found) return
    if (found.length > 1) units.value = found
    else if (found[0]) takeUnit(found[0])
    else toast(nothingFound)
  }

  /** Whether there are several units to choose from. Repeats a failed lookup first. */
  async function hasChoice() {
    if (failed.value) await lookUp()
    return units.value.length > 0
  }

  function pickCustomer({ Id, CustName }: Customer) {
    write({
      customerId: Id,
      customerName: CustName,
      custStoreCode: null,
      custStoreId: null,
      custStoreName: null,
    })
    dropUnit()
    onPick?.('customer')
  }

  function pickStore({ Id, StoreCode, StoreName }: Store) {
    write({ custStoreCode: StoreCode, custStoreId: Id, custStoreName: StoreName })
    dropUnit()
    onPick?.('store')
    return lookUp()
  }

  /** The present store chosen once more: looks for its unit again if none was found. */
  function retryStore() {
    onAgain?.()
    if (settled.value && !record().custSettleId && !units.value.length) return lookUp()
  }

  function pickUnit(unit: SettlementUnit) {
    takeUnit(unit)
    onPick?.('unit')
  }

  return { record, units, failed, lookUp, forget, hasChoice, pickCustomer, pickStore, retryStore, pickUnit }
}

export type CustomerChain = ReturnType<typeof useCustomerChain>

/** `needed`: with `Id`, a customer, store or unit whose name is missing at the servers will do. */
export const customerChecks = (record: () => CustomerFields, needed: 'Id' | 'Name' = 'Name'): Check[] => [
  { fails: () => !record()[`customer${needed}`], text: '请选择客户' },
  { fails: () => !record()[`custStore${needed}`], text: '请选择门店' },
  { fails: () => !record()[`custSettle${needed}`], text: '请选择结算单位' },
]
