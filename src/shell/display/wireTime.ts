// The servers write China time as text, without a zone or with a "Z" that means nothing. To be shown, text is cut
// and never parsed: a phone in another zone must show the same hour.
type Text = string | null | undefined

const shown = (cut: (text: string) => string) => (text: Text) =>
  text ? cut(text.replace('T', ' ')) : '请选择时间'

/** 2023-05 */
export const month = shown((text) => text.slice(0, 7))
/** 2023-05-06; some are stored without leading zeros. */
export const day = shown((text) => text.split(' ')[0]!)
/** 2023-05-06 12 */
export const hour = shown((text) => text.slice(0, 13))
/** 2023-05-06 12:34 */
export const minute = shown((text) => text.slice(0, 16))
/** 2023-05-06 12:34:56 */
export const second = shown((text) => text.slice(0, 19))
/** 2023-05-06 12:34:56.789 */
export const wholeTime = shown((text) => text)
/** 05-06 12:34 */
export const shortMinute = shown((text) => text.slice(5, 16))

/** For rows and lists, where a missing time shows as nothing and not as a picker's placeholder. */
export const orBlank = (form: typeof minute) => (text: Text) => (text ? form(text) : '')
export const dayOrBlank = orBlank(day)
export const minuteOrBlank = orBlank(minute)

const chinaAhead = 8 * 60 * 60 * 1000

/** A picked or present moment as the servers take it; some fields want it without the "Z", some only the day. */
export function toWire(moment: Date, form: 'whole' | 'noZ' | 'day' = 'whole'): string {
  const text = new Date(moment.getTime() + chinaAhead).toISOString()
  return form === 'whole' ? text : text.slice(0, form === 'day' ? 10 : -1)
}

/** The moment that a server's text means, for a picker to start at. */
export function fromWire(text: Text): Date | undefined {
  const [date, time = '00:00'] = (text ?? '').split(/[T ]/)
  const moment = new Date(`${date}T${time.slice(0, 8)}+08:00`)
  return isNaN(moment.getTime()) ? undefined : moment
}

const hasZone = (text: string) => /:\d\d(\.\d+)?(Z|[+-]\d\d:?\d\d)$/.test(text)

/**
 * For a date that the user picks; "请选择" until there is one. Here a time zone in the text is heeded, and a number is a
 * time stamp in milliseconds.
 */
export function formatDate(value: Date | number | Text, form: typeof day | typeof minute): string {
  if (!value) return '请选择'
  if (typeof value === 'string' && !hasZone(value)) return form(value)
  const moment = new Date(value)
  return isNaN(moment.getTime()) ? '' : form(toWire(moment))
}
