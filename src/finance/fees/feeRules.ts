import { workOutFees, type FeeQuery } from '@/api/finance/fees'
import type { FeeItem, FinanceOrder } from '@/api/finance/orders'
import { hasFees } from '../order'

export const TripMode = { ownCar: 0, other: 1 } as const

/** The case of a code's first letter means nothing. */
export const feeCode = (code?: string | null) => (code ?? '').replace(/^./, (first) => first.toUpperCase())

const neverCounted = [
  'TotalDistance',
  'ReturnDistance',
  'ReimbursableDistance',
  'ReimbursableReDistance',
  'AdjustReimbursableDistance',
  'RefundPrice',
  'RefRoadBridgePrice',
  'Amount',
]
const toll = ['RoadBridgePrice']
const fares = ['TaxiFare', 'InTrafficPrice']
const fuel = ['OilSubsidy', 'OilPrice']

/** What each kind of total leaves out besides, by trip mode. */
const leftOut = {
  usual: [fares, fuel],
  fetched: [[], fuel],
  recordForm: [fares, [...fuel, 'Accommodation']],
} satisfies Record<string, [ownCar: string[], other: string[]]>

export type TotalKind = keyof typeof leftOut

/** 0.1 + 0.2 is 0.3: drops the tail that binary addition leaves, and no decimal that was given. */
export const withoutTail = (sum: number) => Number(sum.toFixed(8))

/** Not rounded to cents. Without a trip mode nothing counts. */
export function feeTotal(items: FeeItem[], mode: number | null | undefined, kind: TotalKind): number {
  if (mode !== TripMode.ownCar && mode !== TripMode.other) return 0
  const skipped = [...neverCounted, ...leftOut[kind][mode]]
  const total = items
    .filter(({ priceTypeCode }) => !skipped.includes(feeCode(priceTypeCode)))
    .reduce((sum, { feeValue }) => sum + (parseFloat(String(feeValue)) || 0), 0)
  return withoutTail(total)
}

/** A list of so few items has not been worked out yet; an order without any list has no fees to work out. */
export function needsFeeFetch(order: FinanceOrder): boolean {
  const items = order.feeModule?.feedetailList
  return hasFees(order) && !!items && items.length <= 2
}

/** The newer word on a fee counts. */
export function withNewer(items: FeeItem[], newer: FeeItem[]): FeeItem[] {
  const codes = newer.map(({ priceTypeCode }) => feeCode(priceTypeCode))
  return [...items.filter(({ priceTypeCode }) => !codes.includes(feeCode(priceTypeCode))), ...newer]
}

/** What the visitor has typed for his way of travelling. The servers work out the rest. */
export const entriesOf = (items: FeeItem[], mode?: number | null): FeeItem[] =>
  items.filter(({ priceTypeCode, feeValue }) => {
    const typed = mode === TripMode.ownCar ? toll : fares
    return typed.includes(feeCode(priceTypeCode)) && !!Number(feeValue)
  })

/** What was typed and saved while the fees could not be worked out. It stands over those that come later. */
export const typedBefore = (order: FinanceOrder): FeeItem[] =>
  needsFeeFetch(order) ? entriesOf(order.feeModule!.feedetailList!, order.basicModule.basicInfo.tripMode) : []

/** Has the servers work out the order's fees. The codes are spelled as they come. */
export async function fetchFees({ basicModule }: FinanceOrder, query: FeeQuery) {
  const { tripMode: mode, isNightVisit } = basicModule.basicInfo
  const { proCode } = basicModule.appointmentInfo
  const fees = await workOutFees({ mode, isNightVisit, proCode, ...query })
  if (!fees) return undefined
  const items: FeeItem[] = Object.entries(fees)
    .filter(([field]) => field !== 'workOrderId' && field !== 'amount')
    .map(([priceTypeCode, feeValue]) => ({ priceTypeCode, feeValue, workOrderId: query.workOrderId }))
  const distances = {
    reimbursableDistance: fees.reimbursableDistance || 0,
    adjustReimbursableDistance: fees.adjustReimbursableDistance || 0,
  }
  return { items, distances }
}
