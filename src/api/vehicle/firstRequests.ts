// What this line's screens ask first. Every page loads this file before the framework: keep it small.
import { listenForVehicleMenus } from '@/shell/bridge/menus'
import { $api } from '@/shell/http'
import { preloadable } from '@/shell/http/preloadable'
import type { Opening } from '@/shell/router/opening'
import type { Activity } from '../workflow'
import type { VehicleFeedback } from './feedback'
import type { StaffCheck, VehicleOrderInfo } from './orders'
import type { ServiceRecord } from './result'

export const getVehicleOrder = preloadable((workOrderId: string) =>
  $api.get<VehicleOrderInfo | null>('CarAgentOrder/GetVhsOrderDetail', { workOrderId }),
)

/** Newest first. */
export const getVehicleFeedback = preloadable((workOrderId: string) =>
  $api.get<VehicleFeedback[] | null>('CarAgentOrder/GetCwAppointInfoById', { workOrderId }),
)

export const getVehicleLog = preloadable((workOrderId: string) =>
  $api.get<Activity[] | null>('CarAgentOrder/GetCarAgentLog', { workOrderId }),
)

export const getStaffCheck = preloadable((id: string) =>
  $api.get<StaffCheck | null>('CarAgentOrder/GetStaffCheckBasicInfo', { id }),
)

export function preloadTollTagDetail({ id }: Opening) {
  void getVehicleOrder.ahead(id)
  void getVehicleFeedback.ahead(id)
  void getVehicleLog.ahead(id)
}

export function preloadDetail(opening: Opening) {
  preloadTollTagDetail(opening)
  void getStaffCheck.ahead(opening.id)
  void listenForVehicleMenus.ahead()
}

export const getServiceRecord = preloadable((workOrderId: string) =>
  $api.get<ServiceRecord | null>('CarAgentOrder/GetAgentOrderRecordDetail', { workOrderId }),
)

export const preloadResult = ({ id }: Opening) => getServiceRecord.ahead(id)
