/** One choice of a picker: a code with its text, or a whole record. */
export interface Option<Value> {
  text: string
  value: Value
  /** A second, quieter line in a sheet. */
  note?: string
  disabled?: boolean
}

/** Records as choices, each shown by one of its fields. */
export const recordOptions = <Row>(rows: readonly Row[], text: (row: Row) => string): Option<Row>[] =>
  rows.map((row) => ({ text: text(row), value: row }))

/** The chosen values after a tap on one: it is taken out if it was chosen, otherwise added at the end. */
export const toggled = <Value>(chosen: Value[], value: Value): Value[] =>
  chosen.includes(value) ? chosen.filter((one) => one !== value) : [...chosen, value]
