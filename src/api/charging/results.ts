import { $api } from '@/shell/http'
import type { ResourceItem } from '../resource'
import type { Subject } from '../subjects'
import type { ChargerOrder, OrderHead, SurveyInfo } from './orders'

type FromOrder =
  | 'workFeeInfo'
  | 'addressfullName'
  | 'currentNodeCode'
  | 'operationType'
  | 'qualityRemark'
  | 'ruleTypeCode'
  | 'workResourceInfo'
  | 'dynamicFormData'

/** The survey's part of the order, with what the servers need of the rest. */
export interface SurveyResult
  extends SurveyInfo, Pick<OrderHead, 'id' | 'appCode' | 'orderType'>, Pick<ChargerOrder, FromOrder> {
  serviceSubject: Subject[] | null
  chpWorkOrderInfo: { id?: string; lastAuditRejectRemark?: string | null }
  resourcesInfo?: ResourceItem[]
}

export const saveSurvey = (survey: SurveyResult) => $api.post<unknown>('ChargerOrder/SurveySave', survey)

/** Hands a survey in, passes it or fails it. */
export const submitSurvey = (survey: SurveyResult) => $api.post<unknown>('ChargerOrder/SurveySubmit', survey)

/** Saves, hands in, passes or fails: `ifSubmit` and `operationType` say which. */
export const postInstallation = (order: ChargerOrder) =>
  $api.post<unknown>('ChargerOrder/InstallQualityOrder', order)

export const postAfterSale = (order: ChargerOrder) =>
  $api.post<unknown>('ChargerAfterSaleOrder/AfterSaleQualityOrder', order)

export const correctAttachments = (order: ChargerOrder) =>
  $api.post<unknown>('ChargerOrder/UpdateOrderInfo', { ...order, changeType: 0 })
