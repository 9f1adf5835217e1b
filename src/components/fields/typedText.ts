/**
 * Marks without a width that chats and contacts put into a copied text. Nobody sees them, but the servers take the text
 * for another one. Those that hold an emoji together stay.
 */
const marks = /[\u00ad\u200b\u200e\u200f\u202a-\u202e\u2060-\u2064\u2066-\u2069\ufeff]/g
export const withoutMarks = (typed: string) => typed.replace(marks, '')

/** Chinese keyboards have wide letters and digits, too. */
export const plainText = (typed: string) =>
  withoutMarks(typed).replace(/[＋－０-９Ａ-Ｚａ-ｚ]/g, (wide) => wide.normalize('NFKC'))

/** Codes are often written in groups, but stored without blanks. */
export const withoutBlanks = (typed: string) => plainText(typed).replace(/\s/g, '')

const mobile = /^(?:(?:\+|00)?86)?[\s-]*1\d\d[\s-]*\d{4}[\s-]*\d{4}$/
const fixedLine = /^0\d{2,3}[\s-]*\d{3,4}\s*\d{4}$/

/**
 * A whole telephone number is no longer written in groups. If it is too long, a mobile number loses its country code,
 * too, and a fixed-line number its hyphen. Any other text stays: a blank may stand before an extension or a second
 * number.
 */
export function tidyPhone(typed: string, max = Infinity): string {
  const text = plainText(typed)
  const digits = text.replace(/[\s-]/g, '')
  if (mobile.test(text)) return digits.length <= max ? digits : digits.slice(-11)
  // Area codes other than 010 and 02x have four digits, and their numbers up to twelve: a field for eleven would cut
  // the last one off, and the rest would pass for another number.
  const mayBeCut = max < 12 && !/^0(?:10|2)/.test(text)
  if (!fixedLine.test(text) || mayBeCut || digits.length > max) return text
  const hyphened = withoutBlanks(text)
  return hyphened.length <= max ? hyphened : digits
}

/**
 * The number at the beginning of a text that is too long for its field. A name or an extension behind it would only be
 * cut, and leave a blank that nobody sees, or a part of the number that passes for another one.
 */
export const firstPhone = (text: string, max = Infinity) =>
  (text.length > max && /^(?:1\d{10}|0\d{2,3}-?\d{7,8})(?=\D)/.exec(text)?.[0]) || text

/** What a search looks for: the blank that a keyboard adds behind a word isn't part of it. */
export const soughtText = (typed: string) => withoutMarks(typed).trim()
