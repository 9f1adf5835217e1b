type Part = string | number | false | null | undefined

/** The parts that are there, as one text. */
export const joined = (parts: Part[], separator = '') => parts.filter(Boolean).join(separator)

export const spaced = (...parts: Part[]) => joined(parts, ' ')

/** 【a text】, or nothing where there is none. */
export const enclosed = (text: Part, [open = '', close = '']: string) => (text ? open + text + close : '')

type Address = Partial<Record<'proName' | 'cityName' | 'areaName' | 'address', Part>>

/** From the province to the street, without gaps. */
export const addressText = (place?: Address | null) =>
  joined([place?.proName, place?.cityName, place?.areaName, place?.address])

/** 7.9 is 07. */
export const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0')
