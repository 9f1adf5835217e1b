import type { DictionaryEntry } from '@/api/dictionary'
import type { GoodsLine, GoodsRow } from '@/api/install/orderRecord'
import type { FixPlan } from '@/api/install/overhaul'
import { isOwnBrand } from '../../devices/materials'

/** The plans for our own positioning devices, and one for those of other brands. */
export const Plan = {
  free: 'JX010100-F01',
  paidBoth: 'JX010200-F02',
  paidDevice: 'JX010300-F03',
  paidCard: 'JX010400-F04',
  mended: 'JX010500-F05',
  untouched: 'JX010600-F00',
  otherBrandReplaced: 'JX030100-F01',
} as const

/** What a plan asks of a device and its mates. It follows from the function code at the end of the plan's code. */
interface PlanFunction {
  newDevice?: 'may' | 'must'
  newMates?: 'may' | 'must'
  /** Which of the mall's lists the customer buys from. */
  payListType?: number
  /** The SIM card that sits in a new device is looked up and filled in. */
  fetchesSim?: true
  /** The new numbers without which no cut test starts. */
  tested?: 'either' | 'both' | 'device' | 'mates'
  repairs?: true
  /** Nothing was done, so nothing is photographed. */
  idle?: true
}

const functions: Record<string, PlanFunction | undefined> = {
  F00: { idle: true },
  F01: { newDevice: 'may', newMates: 'may', fetchesSim: true, tested: 'either' },
  F02: { newDevice: 'must', newMates: 'must', payListType: 1, fetchesSim: true, tested: 'both' },
  F03: { newDevice: 'must', payListType: 2, tested: 'device' },
  F04: { newMates: 'must', payListType: 3, tested: 'mates' },
  F06: { repairs: true },
  F07: { newDevice: 'must', newMates: 'may', tested: 'both' },
}

export const functionCodeOf = (planCode?: string | null) => planCode?.split('-')[1] ?? ''

export const functionOf = ({ fixDetailInfo }: GoodsRow): PlanFunction =>
  functions[functionCodeOf(fixDetailInfo?.fixPlanCode)] ?? {}

/** The plan replaces a piece, or may do so. */
export const replaces = ({ newDevice, newMates }: PlanFunction) => !!(newDevice || newMates)

export const asPlan = (entry: DictionaryEntry): FixPlan => ({
  ...entry,
  text: entry.name ?? '',
  fixPlanFunCode: functionCodeOf(entry.code),
})

export const isOwnTracker = (goods: GoodsLine, row: GoodsRow) => isOwnBrand(goods) && isTracker(row)

const isTracker = ({ materialTypeCode }: GoodsRow) =>
  !!materialTypeCode?.startsWith(config.MATERIALTYPECODE_ZUPEQUIPCODE)

const forEscrow: (string | null | undefined)[] = [Plan.mended, Plan.free]

/** The plans that a device is offered. */
export function plansFor(
  all: FixPlan[],
  {
    goods,
    device,
    mates,
    escrow,
  }: { goods: GoodsLine; device: GoodsRow; mates: GoodsRow[]; escrow: boolean },
): FixPlan[] {
  const [ofTrackers, ofOthers] = isOwnBrand(goods) ? ['JX01', 'JX02'] : ['JX03', 'JX04']
  return all
    .filter(({ code }) => code?.startsWith(isTracker(device) ? ofTrackers : ofOthers))
    .filter(({ code }) => !(escrow && isOwnTracker(goods, device)) || forEscrow.includes(code))
    .filter(({ fixPlanFunCode }) => mates.length || functions[fixPlanFunCode]?.newMates !== 'must')
}
