// Reads the visit record from the order's stored texts for the screen, and writes it back.
import type { FinanceOrder } from '@/api/finance/orders'
import type { Contact, VisitRecord } from '@/api/finance/visitRecord'
import { parseJson } from '@/shell/util/parseJson'
import { withoutBreakTags } from '../breakTags'
import { recordLayout, type RecordLayout } from '../order'
import { detailTexts } from './addressRows'
import { blankAnswers } from './blankAnswers'
import { withFlags, type ListName } from './contactRows'
import { inquiriesOf, readInquiries, unanswered, type Inquiries } from './inquiries'

/** The visitor's answers. They are kept apart from the form's components, so sections never opened are saved, too. */
export interface Entries {
  answers: VisitRecord
  inquiries: Inquiries
}

export type Section = 'address' | 'inquiry' | 'customer' | 'car'

/** How a screen treats the record. */
export interface RecordHabits {
  offline: boolean
  /** The result screen, not the form that is filled in while recording. */
  isResult: boolean
  /** The record layouts that are shown in one card instead of a folding panel for each section. */
  oneCardFor: RecordLayout[]
  /** The address category that the screen starts with. */
  category(order: FinanceOrder): number | null | undefined
}

export const inOneCard = (order: FinanceOrder, { oneCardFor }: RecordHabits) =>
  oneCardFor.includes(recordLayout(order))

export function sectionsOf(order: FinanceOrder, habits: RecordHabits): Section[] {
  if (!order.basicModule.basicInfo.customerId) return ['inquiry', 'car']
  if (!inOneCard(order, habits)) return ['address', 'inquiry', 'customer', 'car']
  return recordLayout(order) === 'short' ? ['address', 'customer', 'car'] : ['address', 'car']
}

/** The stored record: undefined if the text holds no JSON object; the text "null" counts as an empty record. */
function storedRecord({ recordModule }: FinanceOrder): VisitRecord | undefined {
  const stored = parseJson<unknown>(recordModule.recordJson, undefined)
  return typeof stored === 'object' && !Array.isArray(stored) ? (stored ?? {}) : undefined
}

const keysOf = (answers: VisitRecord) => Object.keys(answers) as (keyof VisitRecord)[]
const only = (answers: VisitRecord, keys: (keyof VisitRecord)[]): VisitRecord =>
  Object.fromEntries(keys.map((key) => [key, answers[key]]))

/** The lists of the address section as its fields need them, with the entries that new lists start with. */
function addressLists(order: FinanceOrder, stored: VisitRecord | undefined): VisitRecord {
  const layout = recordLayout(order)
  if (layout === 'short') return stored ? {} : { FindWho: '' }

  const seeds: Record<ListName | 'AccessList', Contact[] | null> = {
    CustomerContactList: [{ isDefault: 1, ContactMethod: order.basicModule.financeInfo.linkPhone }],
    LinkmanContactList: layout === 'numbered' ? [{ isDefault: 0 }] : null,
    AccessCommonList: [{}],
    LinkmanContactCommonList: [{}],
    AccessList: null,
  }
  const atFirst: (keyof typeof seeds)[] =
    layout === 'numbered' ? ['CustomerContactList', 'LinkmanContactList'] : ['LinkmanContactCommonList']
  const names = stored ? (Object.keys(seeds) as typeof atFirst).filter((name) => name in stored) : atFirst

  const who = stored?.FindWho
  const lists: VisitRecord = { FindWho: Array.isArray(who) ? who : who ? String(who).split('、') : [] }
  for (const name of names) {
    const given = stored?.[name]
    const stands = Array.isArray(given) && (given.length > 0 || name !== 'LinkmanContactCommonList')
    lists[name] = (stands ? given : seeds[name])?.map((entry) => withFlags(name, entry)) ?? null
  }
  return lists
}

export function readAfterLoan(order: FinanceOrder, habits: RecordHabits): Entries {
  const stored = storedRecord(order)
  const sections = sectionsOf(order, habits)
  const blank = { ...blankAnswers.address(), ...blankAnswers.customer(), ...blankAnswers.car() }
  const answers: VisitRecord = {
    ...only({ ...blank, ...stored }, keysOf(blank)),
    ...(sections.includes('address') && addressLists(order, stored)),
    Remark: stored?.Remark || '',
    OffsetReason: stored?.OffsetReason || '',
    addressType: habits.category(order),
  }
  if (recordLayout(order) === 'numbered' && sections.includes('customer')) answers.CustomerAccidentList ??= []

  const inRecord = habits.offline && habits.isResult ? stored?.onSiteInquiry : undefined
  const rows = inRecord ?? parseJson<unknown>(order.recordModule.onSiteInquiryJson, [])
  return { answers, inquiries: readInquiries(rows, answers.addressType) }
}

export function readBeforeLoan(order: FinanceOrder, { isResult, category }: RecordHabits): Entries {
  const { AccessDetail, RiskLevel = null } = storedRecord(order) ?? {}
  return {
    answers: {
      addressType: category(order),
      AccessDetail: isResult ? withoutBreakTags(AccessDetail) : AccessDetail || '',
      RiskLevel,
    },
    inquiries: readInquiries([]),
  }
}

/** The entries of `now` whose value differs from the one in `before`. */
export function differences<Known extends object>(before: Known, now: Known): Partial<Known> {
  const differs = ([key, value]: [string, unknown]) =>
    JSON.stringify(value) !== JSON.stringify(before[key as keyof Known])
  return Object.fromEntries(Object.entries(now).filter(differs)) as Partial<Known>
}

function inquiriesToSend({ answers, inquiries }: Entries, order: FinanceOrder, habits: RecordHabits) {
  const rows = inquiriesOf(inquiries, answers.addressType)
  const shown = sectionsOf(order, habits).includes('inquiry') && rows.length > 0
  const { offline, isResult, category } = habits
  if (offline && recordLayout(order) === 'short') return undefined
  const begun = offline || !isResult || storedRecord(order) || answers.addressType !== category(order)
  // Answers go out even if this screen doesn't ask: for some clients only the recorder's form has the inquiries.
  return (shown && begun) || rows.some(({ Ifinquiry }) => Ifinquiry) ? rows : undefined
}

/**
 * A section that was begun goes out with all its keys. One that this screen doesn't show goes back as stored, with what
 * the user has changed in it on another screen.
 */
export function writeAfterLoan(entries: Entries, order: FinanceOrder, habits: RecordHabits): VisitRecord {
  const { answers } = entries
  const stored = storedRecord(order)
  const record: VisitRecord = { ...stored }
  for (const section of ['address', 'customer', 'car'] as const) {
    const blank: VisitRecord = blankAnswers[section]()
    const own = only(answers, keysOf(blank))
    const given = differences({ ...blank, ...stored }, own)
    const begun = section === 'address' || stored || keysOf(given).length
    Object.assign(record, begun && sectionsOf(order, habits).includes(section) ? own : given)
  }
  if (record.FindWho && recordLayout(order) !== 'short')
    record.FindWho = String(record.FindWho).replace(/,/g, '、')
  return {
    ...record,
    ...only(answers, ['Remark', 'OffsetReason', 'addressType']),
    onSiteInquiry: inquiriesToSend(entries, order, habits),
    accessTime: order.recordModule.accessTime,
  }
}

export const writeBeforeLoan = ({ answers }: Entries, { recordModule }: FinanceOrder): VisitRecord => ({
  accessTime: recordModule.accessTime,
  ...answers,
})

/** Sets the address category and clears the answers that depend on it: each category asks other questions. */
export function changeCategory({ answers, inquiries }: Entries, category: number): void {
  answers.addressType = category
  answers.AddressInfoTopCode = null
  answers.AddressInfoChildCode = null
  for (const [key] of detailTexts) answers[key] = null
  for (const inquiry of Object.values(inquiries)) Object.assign(inquiry, unanswered)
}
