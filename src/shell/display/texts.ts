type Part = string | number | false | null | undefined

/** The parts as one text, without the empty ones; the number 0 counts as empty. */
export const joined = (parts: Part[], separator = '') => parts.filter(Boolean).join(separator)

export const spaced = (...parts: Part[]) => joined(parts, ' ')

/** Puts a text between the two characters, such as 【text】; an empty text stays empty. */
export const enclosed = (text: Part, [open = '', close = '']: string) => (text ? open + text + close : '')

type Address = Partial<Record<'proName' | 'cityName' | 'areaName' | 'address', Part>>

/** From the province to the street, without separators. */
export const addressText = (place?: Address | null) =>
  joined([place?.proName, place?.cityName, place?.areaName, place?.address])

/** Rounds down and adds a leading zero: 7.9 gives 07. */
export const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0')
