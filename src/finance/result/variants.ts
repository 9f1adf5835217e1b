// The result screens and the forms that are filled in while recording are one flow. This is where they differ.
import type { FinanceOrder } from '@/api/finance/orders'
import type { FeeHabits } from '../fees/useFees'
import { Category, categoryOf, defaultsCategory, hasCategory } from '../order'
import type { RecordHabits } from '../record/entries'
import type { FileHabits } from './fileGroups'

export interface Variant extends RecordHabits, FileHabits, FeeHabits {
  /** Which return of the result the card above the record shows; undefined: no card. */
  returnShown?: 'first' | 'last'
  /** Asks the phone whether it holds a copy that was worked on without a network. */
  takesCopy?: boolean
}

const stored = ({ recordModule }: FinanceOrder) => recordModule.addressType
const appointed = (order: FinanceOrder) => (defaultsCategory(order) ? categoryOf(order) : stored(order))
const city = (order: FinanceOrder) =>
  defaultsCategory(order) && !hasCategory(order) ? Category.city : stored(order)

export const photoGroups = ['position', 'looks', 'call', 'building', 'other'] as const

const result = {
  isResult: true,
  offline: false,
  beforeLoan: false,
  category: appointed,
  oneCardFor: ['numbered', 'short'],
  returnShown: 'last',
} satisfies Partial<Variant>

const form = {
  isResult: false,
  offline: false,
  beforeLoan: false,
  category: city,
  oneCardFor: ['short'],
  returnShown: 'first',
} satisfies Partial<Variant>

const beforeLoan = {
  beforeLoan: true,
  groups: ['recordings', 'media', 'fees', 'appointment'],
} satisfies Partial<Variant>

const afterLoan = ['recordings', ...photoGroups, 'fees'] satisfies Variant['groups']

const offline = {
  offline: true,
  category: categoryOf,
  groups: [...afterLoan, 'reference'],
} satisfies Partial<Variant>

/** By the name of their route. */
export const variants = {
  orderSubmit: { ...result, takesCopy: true, groups: afterLoan },
  templateOrder: { ...form, groups: afterLoan },
  beforeLoadSubmit: { ...result, ...beforeLoan },
  templateBeforeLoadOrder: { ...form, ...beforeLoan, returnShown: undefined },
  offlineSubmit: { ...result, ...offline },
  offlineTemplateOrder: { ...form, ...offline },
} satisfies Record<string, Variant>
