import type { ChargerOrder, SurveyInfo } from '@/api/charging/orders'
import type { SurveyResult } from '@/api/charging/results'
import type { Check } from '@/shell/screen/checks'
import type { ResultAction } from '../order'
import { rejectRemark } from '../result/work'

const separateVisit = 1
const remote = 2

/** A separate visit has to be explained, unless it was the agreed method. */
export const needsVisitReason = ({ surveyMethod }: SurveyInfo, storedMethod?: number | null) =>
  storedMethod !== separateVisit && surveyMethod === separateVisit

/** Not asked when the pile is installed in the same visit. */
export const asksWhetherToInstall = ({ surveyMethod }: SurveyInfo) =>
  surveyMethod === separateVisit || surveyMethod === remote

const unanswered = (answer: unknown) => typeof answer !== 'boolean'

export const surveyChecks = (survey: SurveyInfo, storedMethod?: number | null): Check[] => {
  const when = () => asksWhetherToInstall(survey)
  return [
    { fails: () => !survey.surveyMethod, text: '勘测方式不能为空', field: 'surveyMethod' },
    {
      fails: () => needsVisitReason(survey, storedMethod) && !survey.individualReason,
      text: '单独上门原因不能为空',
      field: 'visitReason',
    },
    { fails: () => !survey.surveyName, text: '勘测人员不能为空', field: 'worker' },
    { fails: () => !survey.surveyTime, text: '勘测完成时间不能为空', field: 'completeTime' },
    { when, fails: () => unanswered(survey.surveyResult), text: '是否继续安装不能为空', field: 'goesOn' },
    {
      when,
      fails: () => survey.surveyResult === true && unanswered(survey.isInstalledSelf),
      text: '是否继续安装不能为空',
      field: 'installsSelf',
    },
    {
      when,
      fails: () => survey.surveyResult === false && !survey.resultReason,
      text: '不安装原因不能为空',
      field: 'refusal',
    },
  ]
}

/**
 * A survey as it is handed in: what its method doesn't ask for is empty. The form keeps it, in case the method is
 * changed back.
 */
const askedOf = (survey: SurveyInfo): SurveyInfo => ({
  ...survey,
  ...(survey.surveyMethod !== separateVisit && { individualReason: null }),
  ...(!asksWhetherToInstall(survey) && {
    surveyResult: null,
    resultReason: null,
    isInstalledSelf: null,
    expectInstalledTime: null,
  }),
})

export function surveyRequest(order: ChargerOrder, action: ResultAction): SurveyResult {
  const { id, appCode, orderType } = order.workOrderInfo ?? {}
  const { addressfullName, currentNodeCode, operationType, ruleTypeCode, workResourceInfo } = order
  const survey = order.chpWorkOrderInfo ?? {}
  return {
    ...(action === 'submit' ? askedOf(survey) : survey),
    id,
    appCode,
    orderType,
    addressfullName,
    currentNodeCode,
    operationType,
    ruleTypeCode,
    workResourceInfo,
    qualityRemark: action === 'fail' ? order.qualityRemark : undefined,
    workFeeInfo: order.workFeeInfo ?? null,
    serviceSubject: order.serviceSubjectList ?? null,
    chpWorkOrderInfo: { id, ...rejectRemark(order, action) },
  }
}
