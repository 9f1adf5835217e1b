interface ChangeStyle {
  /** Every change starts on a line of its own, not only the second. */
  everyChange?: boolean
  /** The new value stands below the old one. */
  stacked?: boolean
}

const space = '\u00a0'

/** What was changed, "…从 old 改为 new;…", laid out as text; line breaks in it are to be shown. */
export function changeText(
  text: string | null | undefined,
  { everyChange, stacked }: ChangeStyle = {},
): string {
  return (text ?? '')
    .replace(everyChange ? /;/g : /;/, '\n')
    .replace(/从/g, stacked ? `从${space}` : `${space}从${space}`)
    .replace(/改为/g, stacked ? `\n改为${space}` : `${space}改为${space}`)
}
