import { $api } from '@/shell/http'
import type { FeedbackEntry } from '../appointments'
import type { ResourceItem } from '../resource'
import type { Place, Sparse } from './orders'

/** The `appointStatus` of what this app reports. */
export const FeedbackKind = { reschedule: 1, wait: 2, closing: 3 } as const

/** Who has agreed to a new date. Of the three days, only the one that the reason asks for is set. */
export type Agreement = Sparse<{
  scheduledDate: string
  completeTime: string
  linkTime: string
  appointLinkMan: string
  linkResult: string
}>

export type VehicleFeedback = FeedbackEntry & Agreement & Sparse<{ resourceInfo: ResourceItem[] }>

export type VehicleAppointment = Place &
  Agreement & { workOrderId: string; resourceInfo: ResourceItem[] } & Sparse<{
    appCode: string
    appointStatus: number
    appointTime: string
    orderTime: string
    failText: string
    failCode: string
    applyReason: string
    applyCode: string
    installAddress: string
    remark: string
    /** 3: this app */
    appointSource: number
    ruleTypeCode: string
  }>

/** What the feedback needs of an order that was chosen in a list. */
export type BatchOrder = { id: string } & Place &
  Sparse<{ appCode: string; workStatus: number; subjectName: string }>

export type Reason = Sparse<{ text: string; code: string }>
export type ReasonGroup = Reason & Sparse<{ children: Reason[] }>

export const getChangeReasons = (code: string) =>
  $api.get<ReasonGroup[] | null>('CarAgentOrder/GetVhsChangeDictionary', { code })

export const addAppointment = (appointment: VehicleAppointment) =>
  $api.post<unknown>('VehicleOrder/AddAppointmentVehicle', appointment)

export const addAppointments = (appointments: VehicleAppointment[]) =>
  $api.post<unknown>('VehicleOrder/AddAppointmentVehicleBatch', appointments)
