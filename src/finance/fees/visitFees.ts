// The state of a visit's fees, and the functions that read and change it.
import type { FeePart, FeeValue } from '@/api/finance/fees'
import type { FeeItem, FinanceOrder } from '@/api/finance/orders'
import { hasFees } from '../order'
import { entriesOf, feeCode, feeTotal, needsFeeFetch, savedEntries, TripMode, withNewer } from './feeRules'

type Amounts = Record<string, FeeValue>

/** The fees of a visit, as its screens share them. */
export interface VisitFees {
  order?: FinanceOrder
  /** The trip mode that the user's team record prescribes; null: he may choose, undefined: not known yet. */
  fixedMode?: number | null
  /** What the servers know: the order's own fees, or those that they have worked out since. */
  list: {
    /** Null where the order has no list. */
    items: FeeItem[] | null
    /** The trip mode to which the items belong; undefined while they are still to be worked out. */
    mode?: number | null
    /** The list was worked out for this page, not read with the order. */
    workedOut?: boolean
  }
  /**
   * What the user has entered since. It overrides the list. `renewals`: how often he has had the fees of the same trip mode
   * worked out anew; an order that is read again before the save must not replace them.
   */
  typed: { mode?: number; renewals?: number; remark?: string | null; amounts: Amounts }
  /** The fee sheet has been opened: from then on a save sends the amounts that it shows. */
  sheetShown: boolean
  /** The newest request to work out the fees. Answers to older ones are ignored. */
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

/** By trip mode: the fees that are cleared on a change to it. */
const voidIn: Record<number, string[]> = {
  [TripMode.ownCar]: ['InTrafficPrice', 'TaxiFare'],
  [TripMode.other]: ['RoadBridgePrice', 'Accommodation'],
}

const itemsOf = (amounts: Amounts): FeeItem[] =>
  Object.entries(amounts).map(([priceTypeCode, feeValue]) => ({ priceTypeCode, feeValue }))

const ownMode = ({ order }: VisitFees) => order?.basicModule.basicInfo.tripMode

export const tripModeOf = (visit: VisitFees) => visit.fixedMode ?? visit.typed.mode ?? ownMode(visit)

/** The trip mode for which the fees are worked out. A prescribed mode alone doesn't change the order's fees. */
export const feeModeOf = (visit: VisitFees) => visit.typed.mode ?? ownMode(visit) ?? null

/** The fees of the present trip mode are missing: the servers' list belongs to another one, or is still to come. */
export const areFeesOwed = (visit: VisitFees): boolean =>
  !!visit.order && hasFees(visit.order) && visit.list.mode !== feeModeOf(visit)

/** The amounts that the fee sheet shows: the servers' list, overridden by the user's entries. */
export const amountsOf = ({ list, typed }: VisitFees): Amounts => ({
  ...Object.fromEntries(sheetCodes.map((code) => [code, 0])),
  ...Object.fromEntries((list.items ?? []).map((item) => [feeCode(item.priceTypeCode), item.feeValue])),
  ...typed.amounts,
})

export const sheetTotal = (visit: VisitFees) =>
  feeTotal(itemsOf(amountsOf(visit)), tripModeOf(visit), 'usual').toFixed(2)

/**
 * The fees as a save sends them. If the servers could not work them out, the list has only the user's own entries, and
 * no zeros for the others: by so short a list the next opening sees that the fees are still to be worked out. The
 * amount is the total that the user sees all the same.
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

/** Takes a newer list from the servers. Once the sheet has been shown, fees missing in that list keep their amounts. */
function takeList(visit: VisitFees, { items, ...more }: VisitFees['list']) {
  const before = visit.sheetShown ? (visit.list.items ?? []) : []
  visit.list = { ...more, items: items && withNewer(before, items) }
}

/** Takes a newly loaded order and keeps the user's entries. Returns whether its fees are to be worked out. */
export function takeOrder(visit: VisitFees, order: FinanceOrder): boolean {
  const before = visit.order?.basicModule.basicInfo
  visit.order = order
  if (!hasFees(order)) return false
  const { list, typed } = visit
  const incomplete = needsFeeFetch(order)
  const isOutdated = incomplete || typed.mode !== undefined || !!typed.renewals
  // Such a list must not replace the fees that were already worked out for the same trip mode.
  const isKept = isOutdated && list.workedOut && !areFeesOwed(visit)
  if (isKept) {
    // The distances belong to these fees.
    const { reimbursableDistance, adjustReimbursableDistance } = before!
    Object.assign(order.basicModule.basicInfo, { reimbursableDistance, adjustReimbursableDistance })
  }
  if (typed.mode !== undefined) return true
  // A toll that a colleague has saved meanwhile counts.
  if (isKept) list.items = withNewer(list.items ?? [], savedEntries(order))
  else
    takeList(visit, {
      items: order.feeModule?.feedetailList ?? null,
      mode: incomplete ? undefined : feeModeOf(visit),
    })
  return isOutdated
}

export function takeWorkedOut(visit: VisitFees, items: FeeItem[], mode: number | null) {
  const stays = visit.typed.mode === undefined ? savedEntries(visit.order!) : []
  takeList(visit, { items: withNewer(items, stays), mode, workedOut: true })
}

/** Changes to a chosen or prescribed trip mode, whose fees must then be worked out. */
export function chooseMode({ typed, list }: VisitFees, chosen: number) {
  typed.mode = chosen
  list.mode = undefined
  for (const code of voidIn[chosen] ?? []) {
    delete typed.amounts[code]
    list.items = withNewer(list.items ?? [], itemsOf({ [code]: null }))
  }
}

/** Notes what is about to be saved. Call the returned function once the save has succeeded. */
export function saving(visit: VisitFees) {
  const sent = { ...visit.typed, amounts: { ...visit.typed.amounts } }
  return () => {
    const { typed, order, list } = visit
    if (sent.remark !== undefined && order?.feeModule) order.feeModule.remark = sent.remark
    if (typed.remark === sent.remark) delete typed.remark
    if (areFeesOwed(visit)) return
    if (typed.renewals === sent.renewals) delete typed.renewals
    if (sent.mode !== undefined && typed.mode === sent.mode) {
      order!.basicModule.basicInfo.tripMode = sent.mode
      delete typed.mode
    }
    // The fees of a newly chosen trip mode will replace the list: entries moved into it now would be lost.
    if (typed.mode !== undefined) return
    for (const [code, amount] of Object.entries(sent.amounts)) {
      // During the save the user may have changed the amount, or cleared it by choosing another trip mode.
      if (typed.amounts[code] !== amount) continue
      delete typed.amounts[code]
      list.items = withNewer(list.items ?? [], itemsOf({ [code]: amount }))
    }
    order!.feeModule = { ...order!.feeModule, feedetailList: list.items }
  }
}
