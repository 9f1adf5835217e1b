// A section of the visit record is a list of rows, written anew from its answers whenever they change.
import { computed, toRef, type Ref } from 'vue'
import type { Option } from '@/components/fields/options'
import { codeOptions, type CodeTable } from '@/shell/display'
import type { RecordLayout } from '../order'

export type Control =
  | 'heading'
  | 'hint'
  | 'choice'
  | 'picker'
  | 'chips'
  | 'tick'
  | 'line'
  | 'amount'
  | 'area'
  | 'date'
  | 'validity'
  | 'cards'

export interface Row {
  control: Control
  props: Record<string, unknown>
  model?: Ref<unknown>
}

/** `false` takes the place of a row that isn't shown, so that the rows after it keep their keys. */
export type Rows = (Row | Rows | false)[]

/** The rows to show, each with a key that doesn't change when other rows appear or disappear. */
export const shownRows = (rows: Rows, above = ''): [key: string, row: Row][] =>
  rows.flatMap((row, place): [string, Row][] => {
    const key = `${above}.${place}`
    return Array.isArray(row) ? shownRows(row, key) : row ? [[key, row]] : []
  })

/** What the questions depend on besides the answers. */
export interface Setting {
  layout: RecordLayout
  offline: boolean
}

/** Callbacks for the consequences of an answer. They are not watchers: loading a record must not trigger them. */
interface Choosing<Value> {
  onPick?(value: Value): unknown
  required?: boolean
}

interface Tapping<Value> extends Choosing<Value> {
  /** Called for every tap, also on the present answer. */
  onTap?(value: Value): unknown
}

interface Picking<Value> extends Choosing<Value> {
  placeholder?: string
  text?: string | null
  loading?: boolean
  broken?: boolean
  mayOpen?(): unknown
}

interface Typing {
  label?: string
  required?: boolean
  kind?: 'tel' | 'digits'
  readonly?: boolean
  format?(typed: string): string
}

export const yesOr = (no: string): CodeTable<number> => [
  [1, '是'],
  [0, no],
]

/** Options for an answer that is stored as its text, not as a code. */
export const wordOptions = (words: string[]): Option<string>[] => words.map((text) => ({ text, value: text }))

export const heading = (label: string, more: { required?: boolean; warning?: string } = {}): Row => ({
  control: 'heading',
  props: { label, required: true, ...more },
})

export const hint = (text: string): Row => ({ control: 'hint', props: { text } })

/** Functions that make rows for the fields of a record. A row with a label is marked as required by default. */
export function questionsOn<Answers extends object>(record: Answers) {
  type Key = keyof Answers
  const row = (control: Control, key: Key, props: Record<string, unknown>): Row => ({
    control,
    props: { required: !!props.label, ...props },
    model: toRef(record, key),
  })

  /** The record stores a day without the "Z" at the end of a picked date. */
  const dayOf = (key: Key) =>
    computed({
      get: () => record[key],
      set: (picked) => Object.assign(record, { [key]: String(picked).replace('Z', '') }),
    })

  return {
    row,
    choice: <Value extends number | string>(
      key: Key,
      label: string,
      table: CodeTable<Value>,
      more?: Tapping<Value>,
    ) => row('choice', key, { label, options: codeOptions(table), ...more }),
    picker: <Value>(key: Key, label: string, options: Option<Value>[], more?: Picking<Value>) =>
      row('picker', key, { label, options, ...more }),
    chips: <Value>(
      key: Key,
      label: string,
      options: Option<Value>[],
      changed?: (all: Value[]) => unknown,
    ): Row => ({
      ...row('chips', key, { label, options }),
      model: computed({
        get: () => record[key],
        set(all) {
          Object.assign(record, { [key]: all })
          changed?.(all as Value[])
        },
      }),
    }),
    line: (key: Key, label: string, placeholder: string, max?: number, more?: Typing) =>
      row('line', key, { label, placeholder, max, ...more }),
    area: (key: Key, placeholder: string, max: number, more?: Typing) =>
      row('area', key, { placeholder, max, rows: 4, labelAlign: 'top', class: 'area', ...more }),
    date: (key: Key, label: string, more: Picking<string> & { min?: Date }): Row => ({
      ...row('date', key, { label, unit: 'day', title: '选择年月日', ...more }),
      model: dayOf(key),
    }),
  }
}
