import { onScopeDispose, ref, shallowRef } from 'vue'
import { getBeneficiaries, getGoodsDetails } from '@/api/install/creation'
import { getMaterialInfo, type Material } from '@/api/install/devices'
import { nothingFound } from '@/components/pickers/texts'
import { isOutcomeUnknown, plainFailureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { useLookup } from '@/shell/screen/useLookup'
import { CarPayment, insuranceOne } from './codes'
import { form } from './store'
import { coversLoan, type Insurance } from './subjects/subjects'

/** The only type of loan insurance that may have a material, and the type of that material. */
const liability = { type: 2, materialTypeCode: '030102' }

const upTo = (last: number) => Array.from({ length: last }, (_, place) => place + 1)
export const monthList = upTo(10).map((halfYears) => halfYears * 6)

function yearsOf(material: Material | null) {
  const term = material?.materialProperties?.find(({ propName }) => propName === '保险服务期限')
  const years = parseInt(term?.subDivisions?.[0]?.propName ?? '')
  return isNaN(years) ? null : years
}

/** Credit and insurance of a new order. The insurance's period follows from its material, or else from the loan. */
export function useInsurance(insurance: Insurance) {
  const { workGoodsInfo: goods, workInsurInfo: cover } = insurance
  form.workCreditInfo ??= {}
  const credit = form.workCreditInfo
  // `insuranceType` is null after the user has changed the type in the insurance's sheet without confirming it.
  const type = (cover.insuranceType ??= goods.goodsType ?? 0)
  const ofLoan = coversLoan(insurance)

  /** The material that decides the insurance's period; without one the loan does. */
  let materialId: string | undefined
  const periodList = shallowRef<number[]>([])
  const loadingPeriodList = ref(false)
  /** The lookup of the material or of its period has failed; the user's next choice repeats it. */
  const periodListFailed = ref(false)
  const beneficiaries = useLookup(() => getBeneficiaries(form.workOrderInfo.customerId), '获取第一受益人失败')

  // Late answers are dropped: the user may have gone back to choose another insurance.
  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))

  /** Selects the longest possible period and offers all shorter ones. */
  function setPeriod(years: number | null) {
    cover.insurancePeriod = years
    periodList.value = upTo(years ?? 0)
  }

  const yearsOfLoan = () => Math.ceil((credit.loanPeriod ?? 0) / 12)

  /** Users choose only the period of a car's insurance, and only once its material has given it a `pilferPrice`. */
  const ownPeriod = () => (!ofLoan && cover.pilferPrice ? cover.insurancePeriod : null)

  function followLoan() {
    if (periodListFailed.value) {
      // The user's own period stays, since this lookup may fail, too.
      cover.insurancePeriod = ownPeriod()
      findPeriod()
    } else if (!materialId) setPeriod(yearsOfLoan() || null)
  }

  function followPayment() {
    if (credit.payType !== CarPayment.full) return
    credit.loanPeriod = 0
    if (periodListFailed.value) findPeriod()
    else if (ofLoan && !materialId) setPeriod(0)
  }

  /** `chosen`: the user's own period. If the material still allows it, it stays. */
  function takeMaterial(material: Material | null, chosen?: number | null) {
    cover.pilferPrice = material?.materialSpec
    setPeriod(yearsOf(material))
    if (chosen && periodList.value.includes(chosen)) cover.insurancePeriod = chosen
    if (cover.insurancePeriod === null) toast('自动获取保险期限失败，请联系运维')
  }

  async function askForPeriod() {
    const chosen = ownPeriod()
    loadingPeriodList.value = true
    periodListFailed.value = false
    try {
      const details = await getGoodsDetails(goods.goodsId).catch((failure: unknown) => {
        if (isOutcomeUnknown(failure)) throw failure
        // The server's refusal counts as "no material", so that the loan decides.
        return []
      })
      materialId = details.find(
        ({ MaterialTypeCode }) => !ofLoan || MaterialTypeCode === liability.materialTypeCode,
      )?.MaterialId
      const material = materialId ? await getMaterialInfo(materialId) : undefined
      if (hasLeft) return
      if (material !== undefined) takeMaterial(material, chosen)
      // No material, but the period has been set or chosen before: it stays.
      else if (cover.insurancePeriod !== null) periodList.value = upTo(yearsOfLoan())
      else {
        // No material and no period yet: it follows from the loan.
        followLoan()
        followPayment()
      }
    } catch (failure) {
      if (hasLeft) return
      periodListFailed.value = true
      // The period that follows from the loan may be wrong: the material could say otherwise.
      if (ofLoan) cover.insurancePeriod = null
      if (materialId) plainFailureToast('获取保险期限失败')(failure)
    }
    loadingPeriodList.value = false
  }

  async function loadBeneficiaries() {
    if ((await beneficiaries.load()) === null) toast(nothingFound)
  }

  const screen = useScreenState()
  /** Looks up the insurance's period. A submit waits for it: the order and its premium depend on the period. */
  const findPeriod = () => addPendingTask(screen, askForPeriod())

  /** For a picker's `mayOpen`: lets the sheet open, and loads its list again when that has failed before. */
  const offering = (isMissing: () => boolean, load: () => unknown) => () => {
    if (isMissing()) load()
    return true
  }

  if (ofLoan) {
    followLoan()
    void loadBeneficiaries()
  } else if (cover.delayNum !== 1) cover.delayNum = 0
  if (insuranceOne.includes(type) || type === liability.type) findPeriod()
  credit.payType ||= CarPayment.instalments
  followPayment()

  return {
    credit,
    cover,
    ofLoan,
    periodList,
    loadingPeriodList,
    periodListFailed,
    offerPeriods: offering(() => periodListFailed.value, findPeriod),
    beneficiaries,
    offerBeneficiaries: offering(() => beneficiaries.failed && !beneficiaries.loading, loadBeneficiaries),
    followLoan,
    followPayment,
  }
}
