/**
 * How many characters a field may hold. Vant cuts a text that is too long as soon as it shows it, so a stored text that
 * exceeds `max` sets the limit itself: it can get shorter, but not longer.
 */
export const lengthLimit = (max: number | undefined, text: string | null | undefined) =>
  max && Math.max(max, [...(text ?? '')].length)
