import { always, infoLines, type InfoRow } from '@/components/cards/infoRow'

/** In the tabs of a finance order a label stands also without a value, unless its row says otherwise. */
export const labelledLines = <Source>(rows: InfoRow<Source>[], source: Source) =>
  infoLines(
    rows.map((row) => ({ when: always, ...row })),
    source,
  )

type Part = string | number | false | null | undefined

/** For the fields in which 0 means that nothing is known. */
export const unlessZero = (value: Part) => value || undefined

/** A text behind its own label; nothing without the text. */
export const told = (label: string, text: Part) => (text ? `${label}${text}` : undefined)
