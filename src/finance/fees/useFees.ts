import { computed, reactive, ref, shallowRef } from 'vue'
import { checkAccommodationPass, getOwnTeamRecord, type FeePart, type FeeValue } from '@/api/finance/fees'
import type { FeeItem, FinanceOrder } from '@/api/finance/orders'
import { failureToast, plainFailureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { hasFees } from '../order'
import { useRoleFlags } from '../roleFlags'
import { feeCode, feeTotal, fetchFees, needsFeeFetch, TripMode } from './feeRules'

/** Where the screens differ. */
export interface FeeHabits {
  /** A result screen; the forms send codes and empty values as they come. */
  isResult: boolean
  beforeLoan: boolean
}

type Values = Record<string, FeeValue>

/** What the user has entered and not yet saved. */
export interface FeeChanges {
  mode?: number
  remark?: string | null
  values: Values
}

const sheetCodes = [
  'Accommodation',
  'Achievements',
  'DifferenceFare',
  'InTrafficPrice',
  'LimitationFee',
  'NightVisitFee',
  'OilPrice',
  'ReceiveAmounts',
  'RefundPrice',
  'ReimbursableDistance',
  'ReportingQuality',
  'TaxiFare',
  'OilSubsidy',
  'RoadBridgePrice',
  'RefRoadBridgePrice',
  'ExpressFee',
]

/** What no longer applies once a trip mode has been chosen. */
const voidIn: Record<number, Values> = {
  [TripMode.ownCar]: { InTrafficPrice: null, TaxiFare: null },
  [TripMode.other]: { RoadBridgePrice: null, Accommodation: null },
}

const valuesOf = (items: FeeItem[]): Values =>
  Object.fromEntries(items.map(({ priceTypeCode, feeValue }) => [feeCode(priceTypeCode), feeValue]))

const noTeamRecord = `您登录的账号未维护人员信息，请联系${config.COMPANY_SHORTNAME}后台`

/** The fees of a visit, from the stored list over the servers' reckoning and the sheet to what is sent. */
export function useFees(workOrderId: string, { isResult, beforeLoan }: FeeHabits) {
  const screenState = useScreenState()
  const roles = useRoleFlags()
  const accommodationPass = ref(false)
  const order = shallowRef<FinanceOrder>()
  /** The trip mode that the user's own record prescribes. */
  const fixedMode = ref<number>()
  const changes = ref<FeeChanges>({ values: {} })
  /** Once the sheet has been shown, its values are what is sent. */
  const sheet = ref<Values>()
  let list = { items: [] as FeeItem[], fetched: false }
  const offered = shallowRef<FeeItem[]>([])
  /** Entries from before a change of trip mode, which the servers' new reckoning may replace. */
  let outdated = new Set<string>()
  let newestFetch = 0

  const mode = computed(
    () => fixedMode.value ?? changes.value.mode ?? order.value?.basicModule.basicInfo.tripMode,
  )
  const remark = computed(() => changes.value.remark ?? order.value?.feeModule?.remark)
  const given = computed(
    () =>
      sheet.value ?? {
        ...Object.fromEntries(sheetCodes.map((code) => [code, 0])),
        ...valuesOf(offered.value),
      },
  )
  const values = computed(() => ({ ...given.value, ...changes.value.values }))
  const sheetItems = computed(() =>
    Object.entries(values.value).map(([priceTypeCode, value]) => ({
      priceTypeCode,
      feeValue: isResult ? value || 0 : value,
      workOrderId,
    })),
  )
  const total = computed(() => feeTotal(sheetItems.value, mode.value, 'usual').toFixed(2))

  const showSheet = () => void (sheet.value = given.value)

  function offer(items: FeeItem[]) {
    offered.value = items
    if (sheet.value) Object.assign(sheet.value, valuesOf(items))
  }

  async function workOut(visit: FinanceOrder) {
    const own = ++newestFetch
    const { basicInfo } = visit.basicModule
    const returnDistance = isResult || beforeLoan ? basicInfo.returnDistance || 0 : basicInfo.returnDistance
    const query = { workOrderId, mode: mode.value, returnDistance }
    const found = await fetchFees(visit, query).catch(failureToast('获取费用信息失败,'))
    if (own !== newestFetch) return
    // The stored items must not give way to a sheet of zeros.
    if (!found) return offered.value.length ? undefined : offer(list.items)
    const spelled = (item: FeeItem) => ({ ...item, priceTypeCode: feeCode(item.priceTypeCode) })
    list = { items: isResult ? found.items.map(spelled) : found.items, fetched: true }
    Object.assign(basicInfo, found.distances)
    offer(list.items)
    for (const code of outdated) if (code in valuesOf(list.items)) delete changes.value.values[code]
    outdated.clear()
  }

  /** A save waits for it: it would send the fees of the other trip mode. */
  const getFeeInfo = () =>
    addPendingTask(
      screenState,
      workOut(order.value!).then(() => true),
    )

  async function resetTripModeByUserInfo() {
    try {
      const detail = (await getOwnTeamRecord())?.userDetail
      if (detail) fixedMode.value = detail.travelMode ?? fixedMode.value
      else toast(noTeamRecord)
    } catch (failure) {
      plainFailureToast(noTeamRecord)(failure)
    }
  }

  /** Takes a freshly read order; unsaved entries stay, and `more` are added to them. */
  function take(fresh: FinanceOrder, ...more: FeeChanges[]) {
    order.value = fresh
    for (const one of more)
      changes.value = { ...changes.value, ...one, values: { ...changes.value.values, ...one.values } }
    newestFetch++
    outdated.clear()
    if (hasFees(fresh)) {
      const stored = fresh.basicModule.basicInfo.tripMode
      const otherMode = (changes.value.mode ?? stored) !== stored
      const fetches = otherMode || needsFeeFetch(fresh)
      const waitsForFetch = (otherMode && !!sheet.value) || (needsFeeFetch(fresh) && isResult && !beforeLoan)
      list = { items: fresh.feeModule?.feedetailList ?? [], fetched: false }
      if (!waitsForFetch) offer(list.items)
      if (otherMode || Object.keys(changes.value.values).length) showSheet()
      if (fetches) getFeeInfo()
    }
    void resetTripModeByUserInfo()
  }

  function feePart(): FeePart | null {
    if (!order.value || !hasFees(order.value)) return null
    const { reimbursableDistance, adjustReimbursableDistance } = order.value.basicModule.basicInfo
    const listTotal =
      (list.fetched && feeTotal(list.items, mode.value, 'fetched')) ||
      feeTotal(list.items, mode.value, isResult ? 'usual' : 'recordForm')
    return {
      workOrderId,
      returnDistance: null,
      remark: remark.value,
      reimbursableDistance: reimbursableDistance || 0,
      adjustReimbursableDistance: adjustReimbursableDistance || 0,
      feedetailList: sheet.value ? sheetItems.value : list.items,
      amount: sheet.value ? total.value : listTotal,
    }
  }

  const unsaved = (): FeeChanges => ({ ...changes.value, values: { ...changes.value.values } })

  /** These entries are the order's own now; what was entered since is not. */
  function saved(sent: FeeChanges) {
    const now = changes.value
    const { basicModule, feeModule } = order.value!
    if (sent.mode !== undefined) basicModule.basicInfo.tripMode = sent.mode
    if (sent.remark !== undefined && feeModule) feeModule.remark = sent.remark
    if (sheet.value) Object.assign(sheet.value, sent.values)
    if (now.mode === sent.mode) delete now.mode
    if (now.remark === sent.remark) delete now.remark
    for (const [code, value] of Object.entries(sent.values))
      if (now.values[code] === value) delete now.values[code]
  }

  return reactive({
    roles,
    accommodationPass,
    haveTravelMode: computed(() => fixedMode.value !== undefined),
    mode,
    remark,
    total,
    amountOf: (code: string) => values.value[code],
    enter(code: string, value: FeeValue) {
      changes.value.values[code] = value
      outdated.delete(code)
    },
    enterRemark: (text?: string | null) => void (changes.value.remark = text),
    changeMode(chosen: number) {
      changes.value.mode = chosen
      Object.assign(changes.value.values, voidIn[chosen])
      outdated = new Set(Object.keys(changes.value.values))
      getFeeInfo()
    },
    /** What the user may see; asked once in a screen's life. */
    lookUpRights() {
      void roles.load()
      checkAccommodationPass(workOrderId).then((pass) => (accommodationPass.value = !!pass), failureToast(''))
    },
    showSheet,
    take,
    feePart,
    unsaved,
    saved,
  })
}

export type Fees = ReturnType<typeof useFees>
