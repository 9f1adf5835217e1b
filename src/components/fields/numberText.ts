export interface NumberLimits {
  /** Digits behind the point; any number of them when left out. */
  decimals?: number
  /** If it is negative, a minus sign may be typed. If it is zero or more, a negative number empties the field. */
  min?: number
  /** A greater number becomes this one. */
  max?: number
}

/**
 * Chinese keyboards have wide digits, and a full stop and comma of their own, both typed for the point. A pasted amount
 * may come in groups, as "1,234.50" or "1 234.50"; any other comma between digits is the point, too.
 */
const plain = (typed: string) =>
  typed
    .replace(/。|，$/, '.')
    .normalize('NFKC')
    .replace(/\d{1,3}([ ,]\d{3})+(?!\d)|\d+/, (first) => first.replace(/[ ,]/g, ''))
    .replace(/(\d),(?=\d)/, '$1.')

/**
 * The first number in a typed text, as far as the limits allow it. It may still be unfinished: "12.", "-", or ".50"
 * while the digits in front of the point are being replaced.
 */
export function numberText(typed: string, { decimals, min, max }: NumberLimits): string {
  const text = plain(typed)
  if (min !== undefined && min >= 0 && Number(text) < 0) return ''
  const sign = min !== undefined && min < 0 && text.startsWith('-') ? '-' : ''
  const unsigned = text.replace(/^-/, '')
  if (unsigned === '.' && decimals !== 0) return `${sign}0.`
  const most = decimals ?? ''
  // Only at the start of the text can a number begin with its point: further on, such a point ends a sentence.
  // A whole number keeps its point, too, until it is finished: without it, the 5 of 12.5 would make 125 of 12.
  const number = decimals === 0 ? /\d+\.?/ : new RegExp(`^\\.\\d{1,${most}}|\\d+(\\.\\d{0,${most}})?`)
  const kept = sign + (number.exec(unsigned)?.[0] ?? '')
  return max !== undefined && Number(kept) > max ? String(max) : kept
}

/** The number once the user has left its field. Only now can it be too small: "1" may have been the start of "15". */
export function finishedNumber(typed: string, { min }: NumberLimits): string {
  const kept = typed.replace(/^-$|\.$/, '').replace(/^-?(?=\.)/, '$&0')
  return kept && min !== undefined && Number(kept) < min ? String(min) : kept
}
