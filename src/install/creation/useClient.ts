import { shallowRef, watch } from 'vue'
import { clientWants } from '@/api/configuration'
import type { Store } from '@/api/customers'
import { findAccount } from '@/api/install/accounts'
import { getChildStores, getDepartmentCustomer, getDepartmentStore } from '@/api/install/creation'
import { serviceFailed } from '@/components/pickers/texts'
import { clientTraits } from '@/order/clientTraits'
import { useCustomerChain } from '@/order/customer/useCustomerChain'
import { useRoles } from '@/order/roles'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { useLookup } from '@/shell/screen/useLookup'
import { session } from '@/shell/session'
import { dropSubjects } from './form'
import { storeRoles } from './roles'
import { form } from './store'

const columns = [
  { trait: 'contractNumber', typeCode: '1', typeName: '合同编号' },
  { trait: 'trailerVin', typeCode: '2', typeName: '挂车车架号' },
] as const

/** Whom a new order is for: chosen by the user, or fixed by his department. */
export function useClient() {
  const head = form.workOrderInfo
  const roles = useRoles()
  const screen = useScreenState()
  /** For a user who orders for his own store: that store and its branches to choose from, if it has any. */
  const storeList = shallowRef<Store[]>()
  /** Whether orders for this store have a business type. */
  const businessType = useLookup(
    () => clientWants(head, 'businessType'),
    '',
    () => head.custStoreId,
  )

  /** Empties what was entered for the former customer. */
  function takeCustomer() {
    head.custCoopType = null
    head.linkMan = head.linkTel = null
    head.proCode = head.proName = null
    head.cityCode = head.cityName = null
    head.areaCode = head.areaName = null
    head.installAddress = null
    head.remark = null
    form.workCarInfo.carType = null
    form.isShowBusiness = false
    form.workTagInfo.typeCode = null
  }

  async function askBusinessType() {
    const wants = await businessType.load()
    if (wants === undefined) return
    form.isShowBusiness = wants
    // The field no longer shows, but a remaining "TZC" would still let any VIN pass.
    if (!wants && !clientTraits(head.customerId).asksBusinessType) form.workTagInfo.typeCode = null
  }

  const chain = useCustomerChain(() => head, {
    onPick(level) {
      dropSubjects()
      if (level === 'customer') takeCustomer()
      if (level === 'store') void askBusinessType()
    },
    onAgain: () => businessType.failed && void askBusinessType(),
    onUnit({ HardwareSupplier = null, BalanceTypeName = null }) {
      head.custCoopType = HardwareSupplier
      head.balanceTypeName = form.workFeeInfo.payTypeName = BalanceTypeName
    },
    unitsFailed: failureToast(serviceFailed),
  })
  watch(chain.units, ({ length }) => length && (form.settleMark = true))

  // Not in `onPick`: for a client's own people the customer is fixed, so that nobody picks it.
  watch(
    () => clientTraits(head.customerId),
    (traits) =>
      (form.custColumnInfo = columns
        .filter(({ trait }) => traits[trait])
        .map(({ typeCode, typeName }) => ({ typeCode, typeName, value: '' }))),
  )

  /** Sets the user's own customer. Another one, chosen before his roles were known, is dropped with its store. */
  function fixCustomer(Id: string, CustName: string) {
    if (head.customerId && head.customerId !== Id) return chain.pickCustomer({ Id, CustName })
    head.customerId = Id
    head.customerName = CustName
  }

  async function lockStore(department: string) {
    const { Data: own, AllMessages } = (await getDepartmentStore(department)) ?? {}
    if (!own) return toast(AllMessages ?? '')
    fixCustomer(own.CustomerId, own.CustName)
    const branches = (await getChildStores(own.Id))?.Data
    storeList.value = branches?.length ? [own, ...branches] : undefined
    // Only if the store isn't set yet, since picking one empties the service subjects.
    if (!storeList.value && head.custStoreId !== own.Id) void chain.pickStore(own)
  }

  async function lockCustomer(department: string) {
    const { Data: own, AllMessages } = (await getDepartmentCustomer(department)) ?? {}
    if (!own) return toast(AllMessages ?? '')
    fixCustomer(own.Id, own.CustName)
  }

  /** Some roles have a fixed customer, some a fixed store, too. */
  async function lock() {
    await roles.load()
    if (roles.holds(storeRoles, 'prefix')) form.lockStore = true
    if (form.lockStore || roles.holds([config.ROLES_KU], 'prefix')) form.lockCust = true
    if (!form.lockCust) return
    const department = (await findAccount(session.get('userName')))?.Data?.DepartId
    if (department) await (form.lockStore ? lockStore : lockCustomer)(department)
  }

  let isLockKnown = false

  /** Runs each time the first part of the form opens. */
  function load() {
    void chain.lookUp()
    const locked = lock().then(() => void (isLockKnown = true))
    // "下一步" waits for the first answer: another customer or store than the user's own is replaced, and the subjects go
    // with it.
    if (!isLockKnown)
      addPendingTask(
        screen,
        locked.catch(() => undefined),
      )
    return locked
  }

  return { chain, storeList, load }
}

export type Client = ReturnType<typeof useClient>
