import { computed, reactive, ref } from 'vue'
import { checkAccommodationPass, getOwnTeamRecord, type FeePart, type FeeValue } from '@/api/finance/fees'
import type { FeeItem, FinanceOrder } from '@/api/finance/orders'
import { failureToast, plainFailureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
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
interface FeeChanges {
  mode?: number
  remark?: string | null
  values: Values
}

/** The fees of a visit, as its screens share them. */
export interface VisitFees {
  order?: FinanceOrder
  /** The trip mode that the user's own record prescribes. */
  fixedMode?: number
  changes: FeeChanges
  /** The servers' newest list: the order's own, or one that they have worked out since. */
  list?: { items: FeeItem[]; workedOut: boolean }
  /**
   * What a fee amounts to unless the user has entered it: the last word of the servers, or nothing where a change of
   * trip mode has voided it since.
   */
  amounts: Values
  /** Once the sheet has been shown, its values are what is sent. */
  sheetShown: boolean
  /** The servers' newest reckoning. */
  workingOut?: Promise<void>
  /** Since a trip mode was chosen, or saved without its fees: they are still to be worked out, or to be saved. */
  owed?: 'reckoning' | 'save'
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

export const newFees = (): VisitFees => ({
  changes: { values: {} },
  amounts: Object.fromEntries(sheetCodes.map((code) => [code, 0])),
  sheetShown: false,
})

/** What no longer applies once a trip mode has been chosen. */
const voidIn: Record<number, string[]> = {
  [TripMode.ownCar]: ['InTrafficPrice', 'TaxiFare'],
  [TripMode.other]: ['RoadBridgePrice', 'Accommodation'],
}

const valuesOf = (items: FeeItem[]): Values =>
  Object.fromEntries(items.map(({ priceTypeCode, feeValue }) => [feeCode(priceTypeCode), feeValue]))

const noTeamRecord = `您登录的账号未维护人员信息，请联系${config.COMPANY_SHORTNAME}后台`

const spelled = (item: FeeItem) => ({ ...item, priceTypeCode: feeCode(item.priceTypeCode) })

/** A screen's way to the fees of its visit: what the user may see, what he enters, and what is sent. */
export function useFees(workOrderId: string, { isResult, beforeLoan }: FeeHabits, visit: VisitFees) {
  const roles = useRoleFlags()
  const accommodationPass = ref(false)
  let ownRecordRead = Promise.resolve(true)

  const mode = computed(
    () => visit.fixedMode ?? visit.changes.mode ?? visit.order?.basicModule.basicInfo.tripMode,
  )
  const remark = computed(() => {
    const { remark: entered } = visit.changes
    return entered === undefined ? visit.order?.feeModule?.remark : entered
  })
  const values = computed(() => ({ ...visit.amounts, ...visit.changes.values }))
  const sheetItems = computed(() =>
    Object.entries(values.value).map(([priceTypeCode, value]) => ({
      priceTypeCode,
      feeValue: isResult ? value || 0 : value,
      workOrderId,
    })),
  )
  const total = computed(() => feeTotal(sheetItems.value, mode.value, 'usual').toFixed(2))

  /** The order came without its fees, and they could not be worked out yet. */
  const lacksFees = () => !!visit.order && needsFeeFetch(visit.order) && !visit.list?.workedOut

  function takeList(items: FeeItem[], workedOut: boolean) {
    visit.list = { items, workedOut }
    Object.assign(visit.amounts, valuesOf(items))
  }

  function getFeeInfo() {
    const { basicInfo } = visit.order!.basicModule
    const returnDistance = isResult || beforeLoan ? basicInfo.returnDistance || 0 : basicInfo.returnDistance
    const query = { workOrderId, mode: mode.value, returnDistance }
    const asked = fetchFees(visit.order!, query).catch(failureToast('获取费用信息失败,'))
    const answered = (visit.workingOut = asked.then((found) => {
      if (!found || visit.workingOut !== answered) return
      visit.owed &&= 'save'
      Object.assign(basicInfo, found.distances)
      takeList(found.items, true)
    }))
  }

  /** After a change of trip mode. */
  function reckonAnew() {
    visit.owed = 'reckoning'
    for (const code of voidIn[mode.value!] ?? []) {
      visit.amounts[code] = null
      delete visit.changes.values[code]
    }
    getFeeInfo()
  }

  /** Whether the user's record, which may prescribe his trip mode, could be read. */
  async function resetTripModeByUserInfo() {
    try {
      const detail = (await getOwnTeamRecord())?.userDetail
      const before = mode.value
      if (detail) visit.fixedMode = detail.travelMode ?? visit.fixedMode
      else toast(noTeamRecord)
      // The fees are those of a mode that the user has chosen.
      if (visit.owed && mode.value !== before) reckonAnew()
      return true
    } catch (failure) {
      plainFailureToast(noTeamRecord)(failure)
      return false
    }
  }

  /** Takes a freshly read order; what the user has entered stays. */
  function take(order: FinanceOrder) {
    visit.order = order
    visit.workingOut = undefined
    if (hasFees(order)) {
      const fetches = !!visit.owed || needsFeeFetch(order)
      // Until the new amounts are there, those that were worked out before stand.
      if (!fetches || !visit.list) takeList(order.feeModule?.feedetailList ?? [], false)
      if (fetches) getFeeInfo()
    }
    ownRecordRead = resetTripModeByUserInfo()
  }

  /** Waits for the fees of the present trip mode. */
  async function feePart(): Promise<FeePart | null> {
    if (!(await ownRecordRead)) await (ownRecordRead = resetTripModeByUserInfo())
    await visit.workingOut
    if (visit.owed === 'reckoning' || lacksFees()) getFeeInfo()
    let awaited
    do await (awaited = visit.workingOut)
    while (awaited !== visit.workingOut)
    if (!visit.order || !hasFees(visit.order)) return null
    const { reimbursableDistance, adjustReimbursableDistance } = visit.order.basicModule.basicInfo
    const { items, workedOut } = visit.list!
    const listTotal =
      (workedOut && feeTotal(items, mode.value, 'fetched')) ||
      feeTotal(items, mode.value, isResult ? 'usual' : 'recordForm')
    const list = workedOut && isResult ? items.map(spelled) : items
    const hasList = workedOut || visit.order.feeModule?.feedetailList
    return {
      workOrderId,
      returnDistance: null,
      remark: remark.value,
      reimbursableDistance: reimbursableDistance || 0,
      adjustReimbursableDistance: adjustReimbursableDistance || 0,
      feedetailList: visit.sheetShown ? sheetItems.value : hasList ? list : null,
      amount: visit.sheetShown ? total.value : listTotal,
    }
  }

  /** Notes what is about to be saved. Call the result once it is: then these entries are the order's own. */
  function saving() {
    // Zeros may be stored in their place, and would be read as if they had been worked out.
    if (lacksFees()) visit.owed = 'reckoning'
    const sent = { ...visit.changes, values: { ...visit.changes.values } }
    const { owed } = visit
    return () => {
      const { changes, order, amounts } = visit
      if (owed === 'save' && visit.owed === 'save' && changes.mode === sent.mode) visit.owed = undefined
      if (sent.mode !== undefined) order!.basicModule.basicInfo.tripMode = sent.mode
      if (sent.remark !== undefined && order!.feeModule) order!.feeModule.remark = sent.remark
      if (changes.mode === sent.mode) delete changes.mode
      if (changes.remark === sent.remark) delete changes.remark
      for (const [code, value] of Object.entries(sent.values)) {
        // Another trip mode may have voided it meanwhile.
        if (changes.values[code] !== value) continue
        amounts[code] = value
        // A reckoning that is still owed would take the place of a saved amount.
        if (!visit.owed) delete changes.values[code]
      }
    }
  }

  return reactive({
    roles,
    accommodationPass,
    order: computed(() => visit.order),
    haveTravelMode: computed(() => visit.fixedMode !== undefined),
    mode,
    remark,
    total,
    amountOf: (code: string) => values.value[code],
    enter: (code: string, value: FeeValue) => void (visit.changes.values[code] = value),
    enterRemark: (text?: string | null) => void (visit.changes.remark = text),
    changeMode(chosen: number) {
      visit.changes.mode = chosen
      // Where the record can't be read, the user's own choice stands.
      ownRecordRead = ownRecordRead.then(() => true)
      reckonAnew()
    },
    /** What the user may see; asked once in a screen's life. */
    lookUpRights() {
      void roles.load()
      checkAccommodationPass(workOrderId).then((pass) => (accommodationPass.value = !!pass), failureToast(''))
    },
    showSheet: () => void (visit.sheetShown = true),
    take,
    feePart,
    saving,
  })
}

export type Fees = ReturnType<typeof useFees>
