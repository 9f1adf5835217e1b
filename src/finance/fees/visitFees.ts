// What is known of a visit's fees, and what follows from it.
import type { FeePart, FeeValue } from '@/api/finance/fees'
import type { FeeItem, FinanceOrder } from '@/api/finance/orders'
import { hasFees } from '../order'
import { entriesOf, feeCode, feeTotal, needsFeeFetch, TripMode, typedBefore, withNewer } from './feeRules'

type Amounts = Record<string, FeeValue>

/** The fees of a visit, as its screens share them. */
export interface VisitFees {
  order?: FinanceOrder
  /** The trip mode that the user's own record prescribes; null leaves him the choice, undefined is not known yet. */
  fixedMode?: number | null
  /** What the servers know: the order's own fees, or those that they have worked out since. */
  list: {
    /** Null where the order has no list. */
    items: FeeItem[] | null
    /** The trip mode whose fees these are; undefined while those are still to be worked out. */
    mode?: number | null
    workedOut?: boolean
  }
  /** What the user has entered since. */
  typed: { mode?: number; remark?: string | null; amounts: Amounts }
  /** Once the sheet has been shown, its amounts are what is sent. */
  sheetShown: boolean
  /** The newest reckoning that the servers have been asked for. */
  workingOut?: Promise<void>
}

export const newFees = (): VisitFees => ({ list: { items: null }, typed: { amounts: {} }, sheetShown: false })

const sheetCodes = [
  'Accommodation',
  'Achievements',
  'DifferenceFare',
  'InTrafficPrice',
  'LimitationFee',
  'NightVisitFee',
  'OilPrice',
  'ReceiveAmounts',
  'RefundPrice',
  'ReimbursableDistance',
  'ReportingQuality',
  'TaxiFare',
  'OilSubsidy',
  'RoadBridgePrice',
  'RefRoadBridgePrice',
  'ExpressFee',
]

/** What no longer applies once a trip mode has been chosen. */
const voidIn: Record<number, string[]> = {
  [TripMode.ownCar]: ['InTrafficPrice', 'TaxiFare'],
  [TripMode.other]: ['RoadBridgePrice', 'Accommodation'],
}

const itemsOf = (amounts: Amounts): FeeItem[] =>
  Object.entries(amounts).map(([priceTypeCode, feeValue]) => ({ priceTypeCode, feeValue }))

const ownMode = ({ order }: VisitFees) => order?.basicModule.basicInfo.tripMode

export const tripModeOf = (visit: VisitFees) => visit.fixedMode ?? visit.typed.mode ?? ownMode(visit)

/** The trip mode whose fees the visit has. One that is prescribed over the order's own brings no others. */
export const feeModeOf = (visit: VisitFees) => visit.typed.mode ?? ownMode(visit) ?? null

/** The servers' list is of another trip mode, or still to be worked out. */
export const areFeesOwed = (visit: VisitFees): boolean =>
  !!visit.order && hasFees(visit.order) && visit.list.mode !== feeModeOf(visit)

/** What the sheet shows. */
export const amountsOf = ({ list, typed }: VisitFees): Amounts => ({
  ...Object.fromEntries(sheetCodes.map((code) => [code, 0])),
  ...Object.fromEntries((list.items ?? []).map((item) => [feeCode(item.priceTypeCode), item.feeValue])),
  ...typed.amounts,
})

export const sheetTotal = (visit: VisitFees) =>
  feeTotal(itemsOf(amountsOf(visit)), tripModeOf(visit), 'usual').toFixed(2)

/**
 * The fees as they are saved. Unknown is not zero: where the servers could not work them out, only the user's entries go
 * out, beside the total on his screen. So short a list is worked out when the order is opened next.
 */
export function feesToSend(
  visit: VisitFees,
  workOrderId: string,
  isResult: boolean,
): Pick<FeePart, 'feedetailList' | 'amount'> {
  const { list, sheetShown } = visit
  const mode = tripModeOf(visit)
  if (sheetShown) {
    const items = itemsOf(amountsOf(visit)).map(({ priceTypeCode, feeValue }) => ({
      priceTypeCode,
      feeValue: isResult ? feeValue || 0 : feeValue,
      workOrderId,
    }))
    return { feedetailList: areFeesOwed(visit) ? entriesOf(items, mode) : items, amount: sheetTotal(visit) }
  }
  const items = list.items ?? []
  const spelled = items.map((item) => ({ ...item, priceTypeCode: feeCode(item.priceTypeCode) }))
  return {
    feedetailList: list.workedOut && isResult ? spelled : list.items,
    amount:
      (list.workedOut && feeTotal(items, mode, 'fetched')) ||
      feeTotal(items, mode, isResult ? 'usual' : 'recordForm'),
  }
}

/** Takes a newer list; the sheet keeps the fees that it doesn't mention. */
function takeList(visit: VisitFees, { items, ...more }: VisitFees['list']) {
  const before = visit.sheetShown ? (visit.list.items ?? []) : []
  visit.list = { ...more, items: items && withNewer(before, items) }
}

/** Takes a freshly read order; what the user has entered stays. Whether its fees are to be worked out. */
export function takeOrder(visit: VisitFees, order: FinanceOrder): boolean {
  visit.order = order
  if (!hasFees(order)) return false
  if (visit.typed.mode !== undefined) return true
  const incomplete = needsFeeFetch(order)
  // Until the new amounts are there, those that were worked out before for this trip mode stand.
  if (!incomplete || !visit.list.workedOut || areFeesOwed(visit))
    takeList(visit, {
      items: order.feeModule?.feedetailList ?? null,
      mode: incomplete ? undefined : feeModeOf(visit),
    })
  return incomplete
}

/** Takes what the servers have worked out for a trip mode. */
export function takeWorkedOut(visit: VisitFees, items: FeeItem[], mode: number | null) {
  const stays = visit.typed.mode === undefined ? typedBefore(visit.order!) : []
  takeList(visit, { items: withNewer(items, stays), mode, workedOut: true })
}

/** Another trip mode, or the same once more: its fees are to be worked out. */
export function chooseMode({ typed, list }: VisitFees, chosen: number) {
  typed.mode = chosen
  list.mode = undefined
  for (const code of voidIn[chosen] ?? []) {
    delete typed.amounts[code]
    list.items = withNewer(list.items ?? [], itemsOf({ [code]: null }))
  }
}

/** Notes what is about to be saved. Call the result once it is: then the servers know these entries. */
export function saving(visit: VisitFees) {
  const sent = { ...visit.typed, amounts: { ...visit.typed.amounts } }
  return () => {
    const { typed, order, list } = visit
    if (sent.remark !== undefined && order?.feeModule) order.feeModule.remark = sent.remark
    if (typed.remark === sent.remark) delete typed.remark
    if (areFeesOwed(visit)) return
    if (sent.mode !== undefined && typed.mode === sent.mode) {
      order!.basicModule.basicInfo.tripMode = sent.mode
      delete typed.mode
    }
    // Fees that come later would take the place of the entries.
    if (typed.mode !== undefined) return
    for (const [code, amount] of Object.entries(sent.amounts)) {
      // Another trip mode may have voided it meanwhile.
      if (typed.amounts[code] !== amount) continue
      delete typed.amounts[code]
      list.items = withNewer(list.items ?? [], itemsOf({ [code]: amount }))
    }
  }
}
