import { reactive, shallowRef } from 'vue'
import { getFeePurposes, type FeeLine, type FeePurpose, type FundApplication } from '@/api/vehicle/result'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import type { Check } from '@/shell/screen/checks'
import { latest } from '@/shell/util/latest'
import { isAnswered, type OpenRecord } from '../record'
import type { Subjects } from '../subjects'

export const noCeiling = `费用金额上限为0，请联系运营在${config.BRAND_VELLORA}维护`

/** Flags without a use in this form. The servers get them with every line. */
const closedSheets = { showPurpose: false, showReason: false }

export function lineChecks({ feePurpose, feeReason, feeReasonName, limitFee, fee }: FeeLine): Check[] {
  return [
    { fails: () => (feePurpose ?? '') === '', text: '请选择费用用途' },
    { fails: () => (feeReason ?? '') === '', text: '请选择费用原因' },
    { fails: () => !limitFee, text: noCeiling },
    { fails: () => (fee ?? '') === '', text: '请填写费用金额' },
    { fails: () => !(Number(fee) > 0), text: '请正确填写费用金额' },
    { fails: () => Number(fee) > limitFee!, text: `${feeReasonName ?? ''}费用金额不允许超过${limitFee}` },
  ]
}

/** Money that the agent has advanced and wants back, within what the fee policy allows. */
export function useReserveFund(record: OpenRecord, subjects: Subjects) {
  const { workOrderRecordInfo: work, recordBasicInfo: basic, funderRecordInfo: place } = record
  const info = reactive<FundApplication>({ applyFee: null, isMultiple: false, reserveFundList: [] })
  const purposes = shallowRef<FeePurpose[]>([])
  const find = latest(getFeePurposes)
  const funderName = () => work.actualMortgagor || basic.mortgagee

  /** Reads what the fee policy offers; false if that is nothing. */
  async function readPurposes() {
    const found = await find({
      areaCode: place?.areaCode,
      businessType: subjects.subjectName,
      funderName: funderName(),
      handleTeam: work.handlingTeamCode,
      handlePlaceCode: work.handlingMethodCode,
    }).catch(failureToast(''))
    if (!found?.length) return false
    info.isMultiple = found.every(({ isMultiple }) => isMultiple)
    purposes.value = found
    return true
  }

  function cleanFeeInfo() {
    find.forget()
    info.applyFee = null
    info.isMultiple = false
    info.reserveFundList = []
  }

  function whatIsMissing() {
    if (!place?.areaCode || !work.handlingTeamCode || !work.handlingMethodCode)
      return '获取失败，请填写实际办理地点/办理团队/办理方式后再次选择'
    if ((subjects.isRequired && !work.actualMortgagor) || (subjects.isFiling && !funderName()))
      return '获取失败，请填写实际抵押权人后再次选择'
    return undefined
  }

  const add = () =>
    void info.reserveFundList.push({ feePurpose: null, feeReason: null, fee: null, ...closedSheets })

  return {
    info,
    purposes: () => purposes.value,
    add,
    cleanFeeInfo,

    restore() {
      const { applyFee, reserveFundInfo: stored } = record.bussinessJson ?? {}
      if (applyFee === null || applyFee === undefined) return
      Object.assign(info, stored, {
        applyFee: stored?.applyFee ?? applyFee,
        reserveFundList: (stored?.reserveFundList ?? []).map((line) => ({ ...line, ...closedSheets })),
      })
      if (applyFee === 1) void readPurposes()
    },

    /** Also the present answer, tapped again, begins the application anew, with the ceilings as they are now. */
    async answer(applyFee: number) {
      cleanFeeInfo()
      const missing = applyFee === 1 && whatIsMissing()
      if (missing) return toast(missing)
      info.applyFee = applyFee
      if (applyFee === 1 && (await readPurposes())) add()
    },

    checks: (): Check[] => [
      { fails: () => !isAnswered(info.applyFee), text: '请选择是否申请备用金' },
      { fails: () => info.applyFee === 1 && !info.reserveFundList.length, text: '请填写至少一条费用信息' },
      ...info.reserveFundList.flatMap(lineChecks),
    ],

    /** `checked`: for a submit, which sends the amounts as numbers. A save sends them as they were typed. */
    complete(checked: boolean) {
      if (checked) for (const line of info.reserveFundList) line.fee = Number(line.fee)
      record.reserveFundInfo = info
    },
  }
}
