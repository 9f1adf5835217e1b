import type { ChargerOrder, SurveyInfo } from '@/api/charging/orders'
import type { SurveyResult } from '@/api/charging/results'
import type { Check } from '@/shell/screen/checks'
import type { ResultAction } from '../order'
import { rejectRemark } from '../result/work'

const separateVisit = 1
const remote = 2

/** A visit of its own in place of the agreed way has to be explained. */
export const needsVisitReason = ({ surveyMethod }: SurveyInfo, storedMethod?: number | null) =>
  storedMethod !== separateVisit && surveyMethod === separateVisit

/** Not where the pile is installed in the same visit. */
export const asksWhetherToInstall = ({ surveyMethod }: SurveyInfo) =>
  surveyMethod === separateVisit || surveyMethod === remote

const unanswered = (answer: unknown) => typeof answer !== 'boolean'

export const surveyChecks = (survey: SurveyInfo, storedMethod?: number | null): Check[] => [
  { fails: () => !survey.surveyMethod, text: '勘测方式不能为空' },
  {
    fails: () => needsVisitReason(survey, storedMethod) && !survey.individualReason,
    text: '单独上门原因不能为空',
  },
  { fails: () => !survey.surveyName, text: '勘测人员不能为空' },
  { fails: () => !survey.surveyTime, text: '勘测完成时间不能为空' },
  {
    fails: () => asksWhetherToInstall(survey) && unanswered(survey.surveyResult),
    text: '是否继续安装不能为空',
  },
  {
    fails: () => survey.surveyResult === true && unanswered(survey.isInstalledSelf),
    text: '是否继续安装不能为空',
  },
  { fails: () => survey.surveyResult === false && !survey.resultReason, text: '不安装原因不能为空' },
]

export function surveyRequest(order: ChargerOrder, action: ResultAction): SurveyResult {
  const { id, appCode, orderType } = order.workOrderInfo ?? {}
  const { addressfullName, currentNodeCode, operationType, qualityRemark, ruleTypeCode, workResourceInfo } =
    order
  return {
    ...order.chpWorkOrderInfo,
    id,
    appCode,
    orderType,
    addressfullName,
    currentNodeCode,
    operationType,
    qualityRemark,
    ruleTypeCode,
    workResourceInfo,
    workFeeInfo: order.workFeeInfo ?? null,
    serviceSubject: order.serviceSubjectList ?? null,
    chpWorkOrderInfo: { id, ...rejectRemark(order, action) },
  }
}
