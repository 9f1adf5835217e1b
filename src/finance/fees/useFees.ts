import { computed, reactive, ref } from 'vue'
import { checkAccommodationPass, getOwnTeamRecord, type FeePart, type FeeValue } from '@/api/finance/fees'
import type { FinanceOrder } from '@/api/finance/orders'
import { failureToast, plainFailureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { hasFees } from '../order'
import { useRoleFlags } from '../roleFlags'
import { fetchFees } from './feeRules'
import {
  amountsOf,
  areFeesOwed,
  chooseMode,
  feeModeOf,
  feesToSend,
  saving,
  sheetTotal,
  takeOrder,
  takeWorkedOut,
  tripModeOf,
  type VisitFees,
} from './visitFees'

/** Where the screens differ. */
export interface FeeHabits {
  /** The result screen. The recorder's form (false) sends fee codes and empty amounts unchanged. */
  isResult: boolean
  beforeLoan: boolean
  /** Only the fees of a finished order are corrected: its trip mode stays, whatever the user's team record says. */
  onlyFees?: boolean
}

const noTeamRecord = `您登录的账号未维护人员信息，请联系${config.COMPANY_SHORTNAME}后台`

/** The fees of a visit on one screen: what the user may see, what he enters, and what a save sends. */
export function useFees(workOrderId: string, habits: FeeHabits, visit: VisitFees) {
  const { isResult, beforeLoan, onlyFees } = habits
  const roles = useRoleFlags()
  const accommodationPass = ref(false)
  const mode = computed(() => tripModeOf(visit))
  const remark = computed(() =>
    visit.typed.remark === undefined ? visit.order?.feeModule?.remark : visit.typed.remark,
  )
  const amounts = computed(() => amountsOf(visit))

  function getFeeInfo() {
    const { basicInfo } = visit.order!.basicModule
    const asked = feeModeOf(visit)
    const returnDistance = isResult || beforeLoan ? basicInfo.returnDistance || 0 : basicInfo.returnDistance
    const answer = fetchFees(visit.order!, { workOrderId, mode: asked, returnDistance })
    const taken = (visit.workingOut = answer.then((found) => {
      if (!found || visit.workingOut !== taken) return
      Object.assign(basicInfo, found.distances)
      takeWorkedOut(visit, found.items, asked)
    }, failureToast('获取费用信息失败,')))
  }

  function switchTo(tripMode: number) {
    chooseMode(visit, tripMode)
    getFeeInfo()
  }

  /** Looks up whether the user's team record prescribes his trip mode. */
  async function resetTripModeByUserInfo() {
    try {
      const detail = (await getOwnTeamRecord())?.userDetail
      if (!detail) toast(noTeamRecord)
      const prescribed = onlyFees ? null : detail?.travelMode
      visit.fixedMode = prescribed ?? visit.fixedMode ?? null
      // The user had already chosen another mode: its fees must give way to those of the prescribed one.
      if (visit.typed.mode !== undefined && visit.typed.mode !== mode.value) switchTo(mode.value!)
    } catch (failure) {
      plainFailureToast(noTeamRecord)(failure)
    }
  }
  let ownRecord = Promise.resolve()

  /** Takes a newly loaded order and keeps the user's entries. */
  function take(order: FinanceOrder) {
    visit.workingOut = undefined
    if (takeOrder(visit, order)) getFeeInfo()
    ownRecord = resetTripModeByUserInfo()
  }

  /** Waits for the running requests. Gives whether the fees of the present trip mode are still missing. */
  async function areOwed(): Promise<boolean> {
    await ownRecord
    let awaited
    do await (awaited = visit.workingOut)
    while (awaited !== visit.workingOut)
    return areFeesOwed(visit)
  }

  /**
   * Has the fees worked out again if that has failed. Also looks the trip mode up again if there is none at all: the
   * visit would be paid with 0.
   */
  async function askAgain() {
    await ownRecord
    if (visit.fixedMode === undefined && typeof mode.value !== 'number')
      await (ownRecord = resetTripModeByUserInfo())
    if (await areOwed()) getFeeInfo()
    await areOwed()
  }

  async function feePart(): Promise<FeePart | null> {
    await askAgain()
    if (!visit.order || !hasFees(visit.order)) return null
    const { reimbursableDistance, adjustReimbursableDistance } = visit.order.basicModule.basicInfo
    return {
      workOrderId,
      returnDistance: null,
      remark: remark.value,
      reimbursableDistance: reimbursableDistance || 0,
      adjustReimbursableDistance: adjustReimbursableDistance || 0,
      ...feesToSend(visit, workOrderId, isResult),
    }
  }

  return reactive({
    roles,
    accommodationPass,
    order: computed(() => visit.order),
    haveTravelMode: computed(() => onlyFees || typeof visit.fixedMode === 'number'),
    mode,
    remark,
    total: computed(() => sheetTotal(visit)),
    amountOf: (code: string) => amounts.value[code],
    enter: (code: string, value: FeeValue) => void (visit.typed.amounts[code] = value),
    enterRemark: (text?: string | null) => void (visit.typed.remark = text),
    changeMode(chosen: number) {
      // A mode was prescribed while the user was still being asked to confirm his choice.
      if (typeof visit.fixedMode === 'number') return
      if (chosen !== mode.value) return switchTo(chosen)
      visit.typed.renewals = (visit.typed.renewals ?? 0) + 1
      getFeeInfo()
    },
    /** Asks which fees the user may see; called once per screen. */
    lookUpRights() {
      void roles.load()
      checkAccommodationPass(workOrderId).then((pass) => (accommodationPass.value = !!pass), failureToast(''))
    },
    showSheet: () => void (visit.sheetShown = true),
    take,
    areOwed,
    askAgain,
    feePart,
    saving: () => saving(visit),
  })
}

export type Fees = ReturnType<typeof useFees>
