const symbols = new RegExp(
  [
    '[\\uD83C-\\uD83E][\\uDC00-\\uDFFF][\\u200D\\uFE0F]?',
    '[\\d*#]\\uFE0F\\u20E3|[\\d#]\\u20E3',
    '[\\u203C-\\u3299]\\uFE0F\\u200D?',
    '[\\u2122-\\u2B55\\u303D\\u3030\\u00A9\\u00AE]',
  ].join('|'),
  'g',
)

/** The servers can't store emoji and the like; letters and punctuation stay. */
export const withoutSymbols = (text: string): string => text.replace(symbols, '')
