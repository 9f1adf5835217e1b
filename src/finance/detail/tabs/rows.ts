import { always, infoLines, type InfoRow } from '@/components/cards/infoRow'

/** Like `infoLines`, but a row without a `when` of its own also shows its label when it has no value. */
export const labelledLines = <Source>(rows: InfoRow<Source>[], source: Source) =>
  infoLines(
    rows.map((row) => ({ when: always, ...row })),
    source,
  )

type Part = string | number | false | null | undefined

/** For the fields in which 0 means that nothing is known. */
export const unlessZero = (value: Part) => value || undefined

/** The label with the text behind it; undefined if there is no text. */
export const told = (label: string, text: Part) => (text ? `${label}${text}` : undefined)
