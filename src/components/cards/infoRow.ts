/** One row of a detail card, as data. Without `when` a row shows as soon as it has a value. */
export interface InfoRow<Source> {
  label: string | ((source: Source) => string)
  /** A list gives a row to each value. */
  value: (source: Source) => Value | Value[]
  /**
   * Shows the value in bold. For what people look for: the order, whom to meet, when, which car, how much to collect;
   * not for an address, which is seen anyway.
   */
  main?: true
  /** Decides alone whether the row is shown; a dash then stands for a missing value. */
  when?: (source: Source) => unknown
  /** Offers to copy the value, or a text of its own. */
  copy?: true | ((source: Source) => string | undefined)
  /** The telephone number in the value that can be dialled. */
  dial?: (source: Source) => string | null | undefined
  /** What a tap on a number does, in place of dialling it. Without `dial`, every number in the value can be tapped. */
  onCall?: (source: Source) => (number: string) => void
  /** Lines under the row that say more of its value; empty ones are left out. */
  notes?: (source: Source) => (string | false | null | undefined)[]
  tags?: (source: Source) => (string | null | undefined)[]
  link?: (source: Source) => InfoLink | undefined
  /** Colours the value: `done` green, `wrong` red. */
  tone?: (source: Source) => Tone | undefined
}

type Tone = 'done' | 'wrong'
type Value = string | number | null | undefined

export interface InfoLink {
  text: string
  open: () => void
}

/** A row for `<InfoRows>`: what an `InfoRow` gives for one record. */
export interface InfoLine {
  label: string
  value: string
  main?: boolean
  copy?: string
  dial?: string
  onCall?: (number: string) => void
  /** Opens the value, which is a web address, when it is tapped. */
  open?: () => void
  notes?: string[]
  tags?: string[]
  link?: InfoLink
  tone?: Tone
}

export const always = () => true

const isSet = (value: Value) => value !== undefined && value !== null && value !== ''

function linesOf<Source>(row: InfoRow<Source>, source: Source): InfoLine[] {
  if (row.when && !row.when(source)) return []
  const given = row.value(source)
  const values = Array.isArray(given) ? given : row.when || isSet(given) ? [given] : []
  return values.map((one) => {
    const value = isSet(one) ? String(one) : ''
    return {
      label: typeof row.label === 'function' ? row.label(source) : row.label,
      value,
      main: row.main,
      copy: row.copy === true ? value : (row.copy?.(source) ?? undefined),
      dial: row.dial?.(source) ?? undefined,
      onCall: row.onCall?.(source),
      notes: row.notes?.(source).flatMap((note) => note || []),
      tags: row.tags?.(source).flatMap((tag) => tag || []),
      link: row.link?.(source),
      tone: row.tone?.(source),
    }
  })
}

export const infoLines = <Source>(rows: InfoRow<Source>[], source: Source): InfoLine[] =>
  rows.flatMap((row) => linesOf(row, source))
