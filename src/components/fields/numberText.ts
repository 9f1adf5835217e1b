export interface NumberLimits {
  /** Digits behind the point; any number of them when left out. */
  decimals?: number
  /** Below zero, a minus sign may be typed. From zero up, a negative number empties the field. */
  min?: number
  /** A greater number becomes this one. */
  max?: number
}

/** The first number in a typed text, as far as the limits allow it. It may still be unfinished: "12.", "-". */
export function numberText(typed: string, { decimals, min, max }: NumberLimits): string {
  if (min !== undefined && min >= 0 && Number(typed) < 0) return ''
  const sign = min !== undefined && min < 0 && typed.startsWith('-') ? '-' : ''
  const fraction = decimals === 0 ? '' : `(\\.\\d{0,${decimals ?? ''}})?`
  // Chinese keyboards offer their own full stop for the point.
  const kept = sign + (new RegExp(`\\d+${fraction}`).exec(typed.replace('。', '.'))?.[0] ?? '')
  return max !== undefined && Number(kept) > max ? String(max) : kept
}

/** The number once the user has left its field. Only now can it be too small: "1" may have been the start of "15". */
export function finishedNumber(typed: string, { min }: NumberLimits): string {
  const kept = typed.replace(/^-$|\.$/, '')
  return kept && min !== undefined && Number(kept) < min ? String(min) : kept
}
