/**
 * How long a field's text may be. The kit cuts whatever is longer as soon as it shows it, so a stored text sets its own
 * limit: it can shrink, but not grow.
 */
export const lengthLimit = (max: number | undefined, text: string | null | undefined) =>
  max && Math.max(max, [...(text ?? '')].length)
