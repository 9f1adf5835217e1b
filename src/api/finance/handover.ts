// Dispatch and acceptance of a finance order.
import { $api } from '@/shell/http'
import type { Fields } from './orders'

export type AcceptInfo = Fields<{
  requiredTime: string
  intervieweeType: number
  addressTypeCode: number
  serviceAddressDetail: string
  basicCost: number | string
  /** The rule for fuel, in words. */
  oilCost: string
  isNightVisit: boolean
  nightVisitCost: number | string
}>

type Handover = Fields<{ workOrderId: string; appCode: string; orderType: string; subjectCode: string }>

export const getAcceptInfo = (id: string) =>
  $api.get<AcceptInfo | null>('FinanceCommon/GetAcceptInfo', { id })

export const acceptOrder = (acceptance: Handover & Fields<{ estimatedDepartureTime: string }>) =>
  $api.post('FinanceCommon/AcceptOrder', acceptance)

/** `userName` is the visitor's name as it is shown. */
export const distributeOrder = (
  dispatch: Handover & Fields<{ userId: string; userName: string; loginName: string }>,
) => $api.post('FinanceCommon/DistributeOrder', dispatch)
