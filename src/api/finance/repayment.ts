import { $api } from '@/shell/http'
import type { Fields, FinanceResource } from './orders'

type Amount = number | string

/** What the visitor reports. Its codes are those of the dictionaries "ReturnType" and "ReturnWay". */
type Repayment = Fields<{
  depositTime: string
  returnedTypeCode: string
  /** By how many instalments the arrears go down. */
  declinePeriod: number
  presentMoney: Amount
  repaymentMethodCode: string
  repaymentMethodRemark: string
  remark: string
}>

export type PaymentReport = Repayment &
  Fields<{
    id: string
    /** The `id` of a report that was saved before, when it is posted again. */
    returnedId: string
    ifSubmit: boolean
    appCode: string
    workOrderId: string
    /** The reporting visitor. */
    presentName: string
    presentCode: string
    resourceList: FinanceResource[]
  }>

export const getPaymentReport = (WorkOrderId: string) =>
  $api.get<PaymentReport | null>('FinanceOrder/Visit/GetPaymentReport', { WorkOrderId })

export const addPaymentReport = (report: PaymentReport) =>
  $api.post('FinanceOrder/Visit/AddPaymentReport', report)

/** A report with the facts of its order, and what the approval has added. */
export type ReportInfo = Repayment &
  Fields<{
    customerName: string
    appCode: string
    contractNumber: string
    userProName: string
    intervieweeName: string
    addressTypeCode: number | string
    proName: string
    cityName: string
    areaName: string
    address: string
    retreatTime: string
    borrowerName: string
    paymentPeriod: Amount
    overdueDays: Amount
    overduePrincipal: Amount
    returnedAchievements: Amount
    entryAmount: Amount
    /** 1: collected with somebody's help. */
    isAssist: number
  }>

export const getReportDetail = (Id: string) =>
  $api.get<Fields<{ basicInfo: ReportInfo; resourceList: FinanceResource[] }> | null>(
    'FinanceOrder/Visit/GetPaymentReportById',
    { Id },
  )

export type Approval = Fields<{
  approvalStatus: string
  approvalTime: string
  approvalName: string
  remark: string
}>

export const getApprovals = (returnedMoneyId: string) =>
  $api.get<Approval[] | null>('FinanceOrder/Visit/GetPaymentReportlog', { returnedMoneyId, sourceType: 1 })
