import type { DictionaryEntry } from '@/api/dictionary'
import type { Inquiry, VisitRecord } from '@/api/finance/visitRecord'
import type { InfoRow } from '@/components/cards/infoRow'
import { parseJson } from '@/shell/util/parseJson'
import { withoutBreakTags } from '../../breakTags'
import { recordLayout, type RecordLayout } from '../../order'
import type { OrderView } from '../orderView'

/** The visit record as the service tab reads it. */
export interface VisitView extends OrderView {
  record: VisitRecord
  inquiries: Inquiry[]
  layout: RecordLayout
  category?: number | null
}

export type VisitRows = InfoRow<VisitView>[]

export function visitView(view: OrderView, units: DictionaryEntry[]): VisitView {
  const { recordJson, onSiteInquiryJson, addressType } = view.order.recordModule
  const stored = parseJson<VisitRecord | null>(recordJson, null) ?? {}
  const inquiries = parseJson<Inquiry[] | null>(onSiteInquiryJson, null)
  const unitName = (code?: string | null) => units.find((unit) => code && unit.code === code)?.name ?? code
  return {
    ...view,
    record: {
      ...stored,
      CustomerUnitProperties: unitName(stored.CustomerUnitProperties),
      ImmediateFamilyUnitProperties: unitName(stored.ImmediateFamilyUnitProperties),
      AccidentRemark: withoutBreakTags(stored.AccidentRemark),
      AccessDetail: withoutBreakTags(stored.AccessDetail),
    },
    inquiries: Array.isArray(inquiries) ? inquiries : [],
    layout: recordLayout(view.order),
    category: addressType,
  }
}

export const usual = ({ layout }: VisitView) => layout === 'usual'
export const numbered = ({ layout }: VisitView) => layout === 'numbered'
export const unnumbered = (view: VisitView) => !numbered(view)

/** A label that has its number in front for the clients who number their questions. */
export const question = (number: number, label: string) => (view: VisitView) =>
  numbered(view) ? `${number}.${label}` : label

/** The text at the index `code`. Higher codes get the last text; without an answer the text is empty. */
export const graded = (code: number | null | undefined, texts: string[]) =>
  code === null || code === undefined || !/^\d+$/.test(String(code))
    ? ''
    : texts[Math.min(code, texts.length - 1)]

/** 1 is yes, and every other answer no. */
export const yesOrNo = (code: number | null | undefined, yes = '是', no = '否') => graded(code, [no, yes, no])
