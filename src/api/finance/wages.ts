import { $api } from '@/shell/http'
import type { Fields } from './orders'

type Figures<Name extends string> = Fields<Record<Name, number | string>>

type Expense = 'roadBridgePrice' | 'taxiFare' | 'inTrafficPrice' | 'accommodation'

export type Salary = Figures<
  'feeAmount' | 'orderCount' | 'addressFee' | 'oilFeeAmount' | Expense | 'returnedNum' | 'commissionAmount'
>

/** `type`: 0 this month, 1 the last. */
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
    /** How the order falls into the month, in words. */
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

/** Nothing when the reply says nothing of a list; an empty one comes as null. */
export async function getSettlements(type: string | undefined, settlementType: number) {
  const reply = await $api.post<Fields<{ data: Settlement[] }> | null>('FinanceCommon/getMySalaryDetail', {
    type,
    settlementType,
  })
  return reply?.data === null ? [] : reply?.data
}
