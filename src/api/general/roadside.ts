import { $api } from '@/shell/http'
import { parseJson } from '@/shell/util/parseJson'
import type { RegionFields } from '../districts'
import type { ResourceItem } from '../resource'

export { getRoadsideOrder } from './firstRequests'

type Text = string | null

export interface RoadsideOrder {
  workOrderInfo?: {
    id?: string
    appCode?: Text
    orderType?: Text
    workStatus?: number | null
    customerName?: Text
    linkMan?: Text
    linkTel?: Text
    requiredTime?: Text
    remark?: Text
  } | null
  /** A closed order with this mark shows no progress. */
  hasSpecialMark?: boolean | null
  workCarInfo?: { vinNumber?: Text; plateNumber?: Text; carFullName?: Text } | null
  workAddressInfo?: (RegionFields & { address?: Text }) | null
  workBussinessJsonInfo?: { bussinessJson?: Text } | null
  /** `serviceResult`: 1 done, 2 not done. */
  workSubjectRecordDetail?: { subjectName?: Text; serviceResult?: number | null } | null
  workServiceInfo?: { remark?: Text } | null
  workServiceSubject?: { subjectCode?: Text }[] | null
  workResourceInfo?: ResourceItem[] | null
}

/** Who accepted the order last, and whom he named as the rescuer. */
interface Acceptance {
  LastAcceptName?: Text
  LastAcceptCode?: Text
  RescuerName?: Text
  RescuerTel?: Text
  RescuerPlateNumber?: Text
}

export const acceptanceOf = (order?: RoadsideOrder) =>
  parseJson<Acceptance | null>(order?.workBussinessJsonInfo?.bussinessJson, null) ?? {}

/** The `sourceType` of the subject's photos; all other files belong to the arrival. */
export const subjectStage = 25

export interface SignPlace {
  signLng?: number
  signLat?: number
}

interface RoadsideAcceptance extends SignPlace {
  workOrderId: string
  orderType?: Text
  appCode?: Text
  userId: string
  /** The display name. */
  userName: string
  loginName: string
  rescuerName: string
  rescuerTel: string
  rescuerPlateNumber: string
}

export const acceptRoadsideOrder = (request: RoadsideAcceptance) =>
  $api.post('CarLanquillOrder/AcceptOrder', request)

export interface RoadsideResult
  extends SignPlace, Pick<RoadsideOrder, 'workOrderInfo' | 'workSubjectRecordDetail'> {
  /** 0 saves, 1 submits. */
  type: 0 | 1
  recordResourceInfo: ResourceItem[]
  remark?: Text
}

export const recordRoadsideResult = (request: RoadsideResult) =>
  $api.post('CarLanquillOrder/RecordOrder', request)
