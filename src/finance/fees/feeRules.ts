import { workOutFees, type FeeQuery } from '@/api/finance/fees'
import type { FeeItem, FinanceOrder } from '@/api/finance/orders'
import { hasFees } from '../order'

export const TripMode = { ownCar: 0, other: 1 } as const

/** A fee code with a capital first letter: the servers also write the same code with a small one. */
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

/** The fee codes that each kind of total leaves out besides `neverCounted`, by trip mode. */
const leftOut = {
  usual: [fares, fuel],
  fetched: [[], fuel],
  recordForm: [fares, [...fuel, 'Accommodation']],
} satisfies Record<string, [ownCar: string[], other: string[]]>

export type TotalKind = keyof typeof leftOut

/** Removes the rounding error of a sum, such as 0.30000000000000004 for 0.1 + 0.2. The amounts' own decimals stay. */
export const withoutTail = (sum: number) => Number(sum.toFixed(8))

/** The total is not rounded to cents. Without a trip mode it is 0. */
export function feeTotal(items: FeeItem[], mode: number | null | undefined, kind: TotalKind): number {
  if (mode !== TripMode.ownCar && mode !== TripMode.other) return 0
  const skipped = [...neverCounted, ...leftOut[kind][mode]]
  const total = items
    .filter(({ priceTypeCode }) => !skipped.includes(feeCode(priceTypeCode)))
    .reduce((sum, { feeValue }) => sum + (parseFloat(String(feeValue)) || 0), 0)
  return withoutTail(total)
}

/** A list of at most two items, the visitor's own, is still to be worked out. Without a list there is nothing to do. */
export function needsFeeFetch(order: FinanceOrder): boolean {
  const items = order.feeModule?.feedetailList
  return hasFees(order) && !!items && items.length <= 2
}

/** Joins two fee lists; a fee that is in both comes from the newer one. */
export function withNewer(items: FeeItem[], newer: FeeItem[]): FeeItem[] {
  const codes = newer.map(({ priceTypeCode }) => feeCode(priceTypeCode))
  return [...items.filter(({ priceTypeCode }) => !codes.includes(feeCode(priceTypeCode))), ...newer]
}

/** The fees that the visitor enters himself: the toll in his own car, else the fares. The servers work out the rest. */
export const entriesOf = (items: FeeItem[], mode?: number | null): FeeItem[] =>
  items.filter(({ priceTypeCode, feeValue }) => {
    const typed = mode === TripMode.ownCar ? toll : fares
    return typed.includes(feeCode(priceTypeCode)) && !!Number(feeValue)
  })

/** The toll or fares that the visitor has saved. They override what the servers work out. */
export const savedEntries = ({ basicModule, feeModule }: FinanceOrder): FeeItem[] =>
  entriesOf(feeModule?.feedetailList ?? [], basicModule.basicInfo.tripMode)

/** Asks the servers to work out the order's fees. The codes keep the servers' spelling (`feeCode`). */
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
