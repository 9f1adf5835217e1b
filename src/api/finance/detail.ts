// What the detail of a finance order shows beside its record.
import { $api } from '@/shell/http'
import type { NegotiationRecord } from './negotiation'
import type { Fields } from './orders'
import type { SecondVisitInfo } from './secondVisit'

type Listed<Entry> = Fields<{ data: Entry[] }> | null

/** Another visit of the same case. Its answers come as the texts to show. */
export type OtherOrder = Fields<{
  addressType: string
  /** Who makes that visit. */
  applyPerson: string
  applyPersonTel: string
  estimatedDepartureTime: string
  isFindPerson: string
  isFindPersonRemark: string
  addressInfoTopCode: string
  addressInfoChildCode: string
  isFindCar: string
  carUseInfo: string
  isSiteTreatment: string
  customerCommitmentDate: string
}>

export const getOtherOrders = (WorkOrderId: string) =>
  $api.get<OtherOrder[] | null>('FinanceOrder/Visit/GetOtherOrderInfo', { WorkOrderId })

/** A call of the telephone collection. */
export type CollectionCall = Fields<{
  processingTime: string
  name: string
  debtorRelation: string
  tel: string
  description: string
  /** Who called. */
  expeditor: string
}>

export const getCollectionCalls = async (AppCode: string) =>
  (await $api.get<Listed<CollectionCall>>('FinanceCommon/GetUrgeInfo', { AppCode }))?.data

export const getNegotiations = async (workOrderId: string) =>
  (
    await $api.get<Listed<NegotiationRecord>>('FinanceOrder/Visit/GetNegotiationRecordList', {
      workOrderId,
      type: 0,
    })
  )?.data

export const getSecondVisits = (workOrderId: string) =>
  $api.get<SecondVisitInfo[] | null>('FinanceCommon/getSecondVisitInfo', { workOrderId })

export type Evaluation = Fields<{
  evaluateTime: string
  evaluatePersonName: string
  evaluatePersonRole: string
  evaluateLevel: string
  evaluateRemark: string
}>

export const getEvaluations = async (workOrderId: string) =>
  (await $api.get<Listed<Evaluation>>('OrderEvaluate/GetOrderEvaluateInfo', { workOrderId, type: 0 }))?.data
