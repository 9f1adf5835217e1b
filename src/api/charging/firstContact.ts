import { $api } from '@/shell/http'
import type { DynamicFormData } from '../forms'
import type { ResourceItem } from '../resource'
import type { OrderHead } from './orders'

type Text = string | null

/** What was agreed in the call. The reason is sent twice: as `fail…` and as `apply…`. */
export interface FollowUpRecord {
  appointSource: 1
  AppointStatus: 11
  workOrderId?: string
  appCode?: Text
  orderTime?: Text
  appointTime?: Text
  nextContactTime?: Text
  installConditionDate?: Text
  failCode?: Text
  failText?: Text
  applyCode?: Text
  applyReason?: Text
  remark?: Text
  ruleTypeCode?: Text
  resourcesList?: ResourceItem[]
}

export interface FirstContact extends OrderHead {
  workOrderId: string
  surveyMethod?: number | null
  currentNodeCode?: Text
  appointInfo?: FollowUpRecord
  dynamicFormData?: DynamicFormData
}

export const addFirstContact = (contact: FirstContact) =>
  $api.post<unknown>('ChargerOrder/AddFirstContact', contact)
