interface ChangeStyle {
  /** Every change gets a line of its own; by default only the first is split from the rest. */
  everyChange?: boolean
  /** The new value stands below the old one. */
  stacked?: boolean
}

const space = '\u00a0'

/** Lays out the servers' list of changes, "…从 old 改为 new;…". The element must show line breaks (`pre-line`). */
export function changeText(
  text: string | null | undefined,
  { everyChange, stacked }: ChangeStyle = {},
): string {
  return (text ?? '')
    .replace(everyChange ? /;/g : /;/, '\n')
    .replace(/从/g, stacked ? `从${space}` : `${space}从${space}`)
    .replace(/改为/g, stacked ? `\n改为${space}` : `${space}改为${space}`)
}
