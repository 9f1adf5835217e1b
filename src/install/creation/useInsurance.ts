import { onScopeDispose, ref, shallowRef } from 'vue'
import { getBeneficiaries, getGoodsDetails, type Beneficiary } from '@/api/install/creation'
import { getMaterialInfo, type Material } from '@/api/install/devices'
import { nothingFound } from '@/components/pickers/texts'
import { failureToast, plainFailureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { CarPayment, insuranceOne } from './codes'
import { form } from './store'
import { coversLoan, type Insurance } from './subjects/subjects'

/** The one insurance of a loan that may have a material, and the type of that material. */
const liability = { type: 2, materialTypeCode: '030102' }

const upTo = (last: number) => Array.from({ length: last }, (_, place) => place + 1)
export const monthList = upTo(10).map((halfYears) => halfYears * 6)

function yearsOf(material: Material | null) {
  const term = material?.materialProperties?.find(({ propName }) => propName === '保险服务期限')
  const years = parseInt(term?.subDivisions?.[0]?.propName ?? '')
  return isNaN(years) ? null : years
}

/** The credit and the insurance of a new order. How long it runs is told by its material, else by the loan. */
export function useInsurance(insurance: Insurance) {
  const { workGoodsInfo: goods, workInsurInfo: cover } = insurance
  form.workCreditInfo ??= {}
  const credit = form.workCreditInfo
  // A change of type that was begun and not applied has emptied it.
  const type = (cover.insuranceType ??= goods.goodsType ?? 0)
  const ofLoan = coversLoan(insurance)

  let hasMaterial = false
  const periodList = shallowRef<number[]>([])
  const loadingPeriodList = ref(false)
  const repaidList = shallowRef<Beneficiary[]>([])
  const loadingRepaidList = ref(false)

  // Once the user has gone back, the insurance may be another.
  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))

  function followLoan() {
    if (hasMaterial) return
    const years = Math.ceil((credit.loanPeriod ?? 0) / 12)
    periodList.value = upTo(years)
    cover.insurancePeriod = years || null
  }

  function followPayment() {
    if (credit.payType !== CarPayment.full) return
    credit.loanPeriod = 0
    if (ofLoan && !hasMaterial) cover.insurancePeriod = 0
  }

  async function loadMaterial() {
    const details = await getGoodsDetails(goods.goodsId).catch(() => [])
    const own = details.find(
      ({ MaterialTypeCode }) => !ofLoan || MaterialTypeCode === liability.materialTypeCode,
    )
    if (!own || hasLeft) return
    hasMaterial = loadingPeriodList.value = true
    try {
      const material = await getMaterialInfo(own.MaterialId)
      if (hasLeft) return
      cover.pilferPrice = material?.materialSpec
      cover.insurancePeriod = yearsOf(material)
      periodList.value = upTo(cover.insurancePeriod ?? 0)
      if (cover.insurancePeriod === null) toast('自动获取保险期限失败，请联系运维')
    } catch (failure) {
      if (!hasLeft) plainFailureToast('获取保险期限失败')(failure)
    }
    loadingPeriodList.value = false
  }

  async function loadBeneficiaries() {
    loadingRepaidList.value = true
    try {
      const reply = await getBeneficiaries(form.workOrderInfo.customerId)
      if (reply) repaidList.value = reply.Data ?? []
      else toast(nothingFound)
    } catch (failure) {
      failureToast('获取第一受益人失败')(failure)
    }
    loadingRepaidList.value = false
  }

  if (ofLoan) {
    followLoan()
    void loadBeneficiaries()
  } else if (cover.delayNum !== 1) cover.delayNum = 0
  // A submit waits for it: the order and its premium depend on how long the insurance runs.
  if (insuranceOne.includes(type) || type === liability.type)
    addPendingTask(
      useScreenState(),
      loadMaterial().then(() => true),
    )
  credit.payType ||= CarPayment.instalments
  followPayment()

  return {
    credit,
    cover,
    ofLoan,
    periodList,
    loadingPeriodList,
    repaidList,
    loadingRepaidList,
    followLoan,
    followPayment,
  }
}
