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
  /** A result screen; the forms send codes and empty values as they come. */
  isResult: boolean
  beforeLoan: boolean
  /** Only the fees of a finished order are corrected: its trip mode stays, whatever the user's own record says. */
  isFinishedOrder?: boolean
}

const noTeamRecord = `您登录的账号未维护人员信息，请联系${config.COMPANY_SHORTNAME}后台`

/** A screen's way to the fees of its visit: what the user may see, what he enters, and what is sent. */
export function useFees(workOrderId: string, habits: FeeHabits, visit: VisitFees) {
  const { isResult, beforeLoan, isFinishedOrder } = habits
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

  /** The user's record may prescribe his trip mode. */
  async function resetTripModeByUserInfo() {
    try {
      const detail = (await getOwnTeamRecord())?.userDetail
      if (!detail) toast(noTeamRecord)
      const prescribed = isFinishedOrder ? null : detail?.travelMode
      visit.fixedMode = prescribed ?? visit.fixedMode ?? null
      // The fees are those of a mode that the user has chosen.
      if (visit.typed.mode !== undefined && visit.typed.mode !== mode.value) switchTo(mode.value!)
    } catch (failure) {
      plainFailureToast(noTeamRecord)(failure)
    }
  }
  let ownRecord = Promise.resolve()

  /** Takes a freshly read order; what the user has entered stays. */
  function take(order: FinanceOrder) {
    visit.workingOut = undefined
    if (takeOrder(visit, order)) getFeeInfo()
    ownRecord = resetTripModeByUserInfo()
  }

  /** Waits for what has been asked; tells whether fees are still owed. */
  async function areOwed(): Promise<boolean> {
    await ownRecord
    let awaited
    do await (awaited = visit.workingOut)
    while (awaited !== visit.workingOut)
    return areFeesOwed(visit)
  }

  /** Asks once more for what has failed. */
  async function askAgain() {
    await ownRecord
    if (visit.fixedMode === undefined) await (ownRecord = resetTripModeByUserInfo())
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
    haveTravelMode: computed(() => isFinishedOrder || typeof visit.fixedMode === 'number'),
    mode,
    remark,
    total: computed(() => sheetTotal(visit)),
    amountOf: (code: string) => amounts.value[code],
    enter: (code: string, value: FeeValue) => void (visit.typed.amounts[code] = value),
    enterRemark: (text?: string | null) => void (visit.typed.remark = text),
    changeMode(chosen: number) {
      // Prescribed while the user was still asked whether he is sure.
      if (typeof visit.fixedMode === 'number') return
      // Where the record can't be read, his own choice stands.
      visit.fixedMode = null
      switchTo(chosen)
    },
    /** What the user may see; asked once in a screen's life. */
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
