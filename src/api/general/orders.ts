import { $api } from '@/shell/http'
import type { RegionFields } from '../districts'
import type { DynamicFormData } from '../forms'
import type { ResourceItem } from '../resource'
import type { AttachmentItem } from '../rules'

/** The `sourceType` of a general order's files: the stage that they come from. */
export const FileStage = { arrival: 27, creation: 28, subject: 29, result: 30, feedback: 31 } as const

/** A part of the work with a result of its own. */
export interface ServiceSubject {
  id: string
  subjectCode?: string | null
  subjectName?: string | null
  subjectClassId?: string | null
  /** 1 done, 0 not done */
  serviceResult?: number | null
  remark?: string | null
}

export interface GeneralOrder extends RegionFields {
  id: string
  appCode?: string | null
  orderType?: string | null
  orderTypeName?: string | null
  /** 10: closed */
  workStatus?: number | null
  /** The workflow under which the servers keep the order's log. */
  workflowCode?: string | null
  linkMan?: string | null
  linkTel?: string | null
  requiredTime?: string | null
  address?: string | null
  remark?: string | null
  institutionCode?: string | null
  institutionName?: string | null
  teamCode?: string | null
  teamName?: string | null
  operatingInfo?: Partial<OperatingInfo> | null
  serviceSubject?: ServiceSubject[] | null
  resourcesList?: ResourceItem[] | null
  /** The type of the attachment rule to which the files of its creation belong. */
  ruleTypeCode?: string | null
}

export interface OperatingInfo {
  operId: string
  /** Login name. */
  operCode: string
  operName: string
}

export interface AcceptRequest {
  operatingInfo: OperatingInfo
  distributeType: 1
  workOrderId: string
  workStatus?: number | string | null
  orderType?: string | null
  appCode?: string | null
  institutionCode?: string | null
  institutionName?: string | null
  teamCode?: string | null
  currentNodeCode?: string | null
  dynamicFormData?: DynamicFormData
}

export interface SubjectResult extends ServiceSubject {
  ruleName: string | null
  /** The attachment rule that applied, each of its items with its files; null when none applied. */
  attachmentConfig: { remark?: string | null; actionLists: AttachmentItem[] } | null
}

export interface ResultRequest {
  workOrderId: string
  orderType?: string | null
  appCode?: string | null
  serviceSubject: SubjectResult[]
  resourcesList: ResourceItem[]
  ruleTypeCode: string | null
  dynamicFormData?: DynamicFormData
}

export { getGeneralOrder } from './firstRequests'

export const acceptGeneralOrder = (request: AcceptRequest) =>
  $api.post<unknown>('GeneralOrderForm/DistributeOrder', request)

export const acceptChargerOrder = (request: AcceptRequest) =>
  $api.post<unknown>('ChargerOrder/DistributeOrder', request)

export const saveResult = (request: ResultRequest) =>
  $api.post<unknown>('GeneralOrderForm/SaveRecordOrder', request)

export const submitResult = (request: ResultRequest) =>
  $api.post<unknown>('GeneralOrderForm/RecordOrder', request)
