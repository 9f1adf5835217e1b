import { $api } from '@/shell/http'
import type { Fields } from './orders'

export const Frequency = { low: 0, high: 1 } as const

export type FrequencyChange = Fields<{
  modifyTime: string
  modifyPersonName: string
  modifycontent: string
  remark: string
}>

/** Oldest first. */
export const getFrequencyChanges = async (workOrderId: string) =>
  (
    await $api.get<Fields<{ data: FrequencyChange[] }> | null>('FinanceOrder/Visit/GetEditFrequencyHis', {
      workOrderId,
    })
  )?.data ?? []

export const editFrequency = (workOrderId: string, change: { followFrequency: number; remark: string }) =>
  $api.post('FinanceOrder/Visit/EditFrequency', { ...change, workOrderId })

export type VisitTimeChange = Fields<{
  operateTime: string
  operateName: string
  oldValue: string
  newValue: string
  remark: string
}>

/** Newest first. */
export const getVisitTimeChanges = async (Id: string) =>
  (await $api.get<VisitTimeChange[] | null>('FinanceCommon/GetOperateListById', { Id, Type: 1 })) ?? []

/** `appointTime`: a day without a time. */
export const updateAppointTime = (workOrderId: string, appointTime: string, reason: string) =>
  $api.post('FinanceCommon/UpdateAppointTime', { workOrderId, appointTime, reason })
