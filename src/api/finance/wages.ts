import { $api } from '@/shell/http'
import type { Fields } from './orders'

type Figures<Name extends string> = Fields<Record<Name, number | string>>

type Expense = 'roadBridgePrice' | 'taxiFare' | 'inTrafficPrice' | 'accommodation'

export type Salary = Figures<
  'feeAmount' | 'orderCount' | 'addressFee' | 'oilFeeAmount' | Expense | 'returnedNum' | 'commissionAmount'
>

/** `type`: 0 this month, 1 last month. */
export const getSalary = (type: number) => $api.get<Salary | null>('FinanceCommon/getMySalaryInfo', { type })

export type SettlementFees = Figures<
  | 'achievements'
  | 'reportingQuality'
  | 'receiveAmounts'
  | 'differenceFare'
  | 'oilPrice'
  | 'oilSubsidy'
  | Expense
>

export type Settlement = SettlementFees &
  Figures<'feeAmount'> &
  Fields<{
    customerBriefName: string
    subjectName: string
    /** In words: whether the order was completed in the month, its case went back to the client in it, or both. */
    typeTag: string
    appCode: string
    borrowerName: string
    retreatTime: string
    tripMode: number
    intervieweetypename: string
    intervieweeName: string
    addresstypename: string
    proName: string
    cityName: string
    areaName: string
    address: string
  }>

/** The servers send null for an empty list. A reply without `data` gives undefined: nothing is known then. */
export async function getSettlements(type: string | undefined, settlementType: number) {
  const reply = await $api.post<Fields<{ data: Settlement[] }> | null>('FinanceCommon/getMySalaryDetail', {
    type,
    settlementType,
  })
  return reply?.data === null ? [] : reply?.data
}
