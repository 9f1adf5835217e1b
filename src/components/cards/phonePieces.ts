export interface Piece {
  text: string
  /** The number to dial, if the piece is a telephone number. */
  number?: string
}

/** Area codes of four digits are tried first: the form for three would find only 11 digits of a number of 12. */
const landline = /(?:0\d{3}-?\d{7,8}|0\d{2}-?\d{8})(?:-\d{1,4})?/g
const mobile = /^(86)?1[3-9]\d{9}$/

/** Splits a text into the matches for which `numberOf` gives a number to dial, and the plain text between them. */
export function cutAtNumbers(
  text: string,
  pattern: RegExp,
  numberOf = (match: string): string | undefined => match,
): Piece[] {
  const pieces: Piece[] = []
  let end = 0
  for (const match of text.matchAll(pattern)) {
    const number = numberOf(match[0])
    if (!number) continue
    pieces.push({ text: text.slice(end, match.index) }, { text: match[0], number })
    end = match.index + match[0].length
  }
  return [...pieces, { text: text.slice(end) }].filter((piece) => piece.text)
}

/** Finds the telephone numbers in a text: mobile numbers that stand alone, then landlines in what is left. */
export const phonePieces = (text: string): Piece[] =>
  cutAtNumbers(text, /\d+/g, (digits) => (mobile.test(digits) ? digits : undefined)).flatMap((piece) =>
    piece.number ? [piece] : cutAtNumbers(piece.text, landline, (number) => number.replace('-', '')),
  )

/** Makes one known number a link where the text names it. */
export function knownNumber(text: string, number: string): Piece[] {
  const at = text.indexOf(number)
  if (at < 0) return [{ text }]
  const pieces = [
    { text: text.slice(0, at) },
    { text: number, number },
    { text: text.slice(at + number.length) },
  ]
  return pieces.filter((piece) => piece.text)
}
