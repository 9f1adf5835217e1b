import { $api } from '@/shell/http'
import type { Fields, FinanceResource } from './orders'

export const Channel = { other: 0, call: 1, sms: 2, weChat: 3 } as const

export type NegotiationRecord = Fields<{
  id: string
  workOrderId: string
  appCode: string
  subjectCode: string
  visitorCode: string
  /** Sent with a blank in place of the "T". */
  negotiatorTime: string
  connectChannel: number
  userTel: string
  userName: string
  wxCode: string
  wxRemark: string
  remark: string
  ifSubmit: 0 | 1
  /** The files as they are sent. */
  resourceList: FinanceResource[]
  /** The files as they are read. */
  resource: FinanceResource[]
}>

/** The record that has been saved and not yet handed in. */
export const getNegotiationRecord = async (workOrderId: string) =>
  (
    await $api.get<{ data?: NegotiationRecord | null } | null>('FinanceOrder/Visit/GetNegotiationRecord', {
      workOrderId,
    })
  )?.data

export const addNegotiationRecord = (record: NegotiationRecord) =>
  $api.post('FinanceOrder/Visit/AddNegotiationRecord', record)
