/** What the servers' codes mean, in the order in which a picker offers them. */
export type CodeTable<Code extends number | string = number | string> = readonly (readonly [Code, string])[]

/** The text of a code. The number 2 and the text "2" are different codes. */
export const codeText = (table: CodeTable, value: unknown, otherwise = ''): string =>
  table.find(([code]) => code === value)?.[1] ?? otherwise

/** The texts of several codes in one line; codes without a text are left out. */
export const codeTexts = (table: CodeTable, values: readonly unknown[] | null | undefined): string =>
  (values ?? [])
    .map((value) => codeText(table, value))
    .filter(Boolean)
    .join(',')

/** The table as the choices of a picker. */
export const codeOptions = <Code extends number | string>(
  table: CodeTable<Code>,
): { text: string; value: Code }[] => table.map(([value, text]) => ({ text, value }))
