import { $api } from '@/shell/http'
import type { RegionFields } from '../districts'
import type { ResourceItem } from '../resource'
import type { GeneralOrder } from './orders'

export interface FeedbackType {
  /** The dictionary code under which the reasons for this type stand. */
  code?: string | null
  tag?: number | null
  name?: string | null
}

export const getFeedbackTypes = async (orderType?: string) =>
  (await $api.get<FeedbackType[] | null>('Appointment/GetAppointStatusList', { orderType })) ?? []

/** What the user reports. Time and place are the order's, unless he has changed them. */
export interface Report extends RegionFields {
  tag?: number | null
  reason?: { code?: string | null; name?: string | null }
  remark: string
  address?: string | null
  appointTime?: string | null
  nextContactTime: string | null
  installConditionDate: string | null
}

/** A report in the servers' spelling, together with the order's former time and place. */
export const feedbackRequest = (
  { id, ordertype }: { id: string; ordertype?: string },
  order: Partial<GeneralOrder>,
  report: Report,
) => ({
  orderType: ordertype,
  workOrderId: id,
  WorkOrderId: id,
  AppCode: order.appCode,
  LinkMan: order.linkMan,
  OrderType: order.orderType,
  OrderTime: order.requiredTime,
  AppointSource: 1,
  AppointStatus: report.tag,
  FailCode: report.reason?.code,
  ApplyCode: report.reason?.code,
  FailText: report.reason?.name,
  ApplyReason: report.reason?.name,
  Remark: report.remark,
  AppointTime: report.appointTime,
  ProCode: report.proCode,
  ProName: report.proName,
  CityCode: report.cityCode,
  CityName: report.cityName,
  AreaCode: report.areaCode,
  AreaName: report.areaName,
  InstallAddress: report.address,
  OldProCode: order.proCode,
  OldProName: order.proName,
  OldCityCode: order.cityCode,
  OldCityName: order.cityName,
  OldAreaCode: order.areaCode,
  OldAreaName: order.areaName,
  oldInstallAddress: order.address,
  PcaMsg: [order.proName, order.cityName, order.areaName].filter(Boolean).join('-'),
  nextContactTime: report.nextContactTime,
  installConditionDate: report.installConditionDate,
})

type FeedbackRequest = ReturnType<typeof feedbackRequest> & {
  ruleTypeCode: string | null
  resourcesList: ResourceItem[]
}

export const addGeneralFeedback = (request: FeedbackRequest) =>
  $api.post<unknown>('Appointment/AddAppointmentCommon', request)
