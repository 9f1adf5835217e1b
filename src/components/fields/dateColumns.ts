import { toWire, twoDigits } from '@/shell/display'

export type DateUnit = 'month' | 'day' | 'hour' | 'minute'

export interface DateBounds {
  unit: DateUnit
  /** Without `min` or `max`, the years on that side reach 50 years from now, or to the stored time if it is further. */
  min?: Date
  max?: Date
  stored?: string | null
  /** Minutes between two choices. */
  step?: number
  /** The first and the last hour that a day offers. */
  hours?: [number, number]
}

const suffixes = ['年', '月', '日', '时', '分']
const lengths: Record<DateUnit, number> = { month: 2, day: 3, hour: 4, minute: 5 }

const numbers = (text: string) => text.split(/\D/).slice(0, 5).map(Number)
const daysIn = (year: number, month: number) => new Date(Date.UTC(year, month, 0)).getUTCDate()

/** The chosen numbers as a time in the servers' format. */
export function wireText([year, month = 1, day = 1, hour = 0, minute = 0]: number[]): string {
  return `${year}-${twoDigits(month)}-${twoDigits(day)}T${twoDigits(hour)}:${twoDigits(minute)}:00.000Z`
}

export const isBefore = (one: number[], other: number[]) => wireText(one) < wireText(other)

/** The next time that the minutes' wheel, with its steps, can show. */
const roundUp = (date: Date, minutes: number) => {
  const length = minutes * 60_000
  return new Date(Math.ceil(date.getTime() / length) * length)
}

/**
 * The columns of a date picker with only the numbers that its bounds allow, and the chosen number of each. A wanted day
 * outside the bounds becomes the nearest one, and keeps its time if the bounds allow it. A number that its column lacks
 * becomes the next higher one, or else the last: when the user turns from January to February, the 31st becomes the
 * 28th.
 */
export function dateColumns(wanted: number[], bounds: DateBounds) {
  const { unit, min, max, stored, step = 1, hours = [0, 23] } = bounds
  const thisYear = partsOf('')[0]!
  const storedYear = partsOf(stored)[0] || thisYear
  const low = min
    ? numbers(toWire(step > 1 ? roundUp(min, step) : min))
    : [Math.min(thisYear - 50, storedYear), 1, 1, 0, 0]
  const high = max ? numbers(toWire(max)) : [Math.max(thisYear + 50, storedYear), 12, 31, 23, 59]
  const within = isBefore(wanted, low) ? low : isBefore(high, wanted) ? high : wanted
  const nearest = [...within.slice(0, 3), ...wanted.slice(3)]
  const aim = isBefore(nearest, low) ? low : nearest
  const picked: number[] = []
  const columns = suffixes.slice(0, lengths[unit]).map((suffix, place) => {
    const atEdge = (edge: number[]) => picked.every((value, index) => value === edge[index])
    const first = [0, 1, 1, hours[0], 0][place]!
    const last = [9999, 12, daysIn(picked[0]!, picked[1]!), hours[1], 59][place]!
    const from = atEdge(low) ? Math.max(low[place]!, first) : first
    const to = atEdge(high) ? Math.min(high[place]!, last) : last
    const every = place === 4 ? step : 1
    const choices = []
    for (let value = Math.ceil(from / every) * every; value <= to; value += every) choices.push(value)
    picked.push(choices.find((value) => value >= aim[place]!) ?? choices[choices.length - 1] ?? first)
    return choices.map((value) => ({ text: (place ? twoDigits(value) : value) + suffix, value }))
  })
  return { columns, picked }
}

/** The numbers of a time in the servers' format, or of the present moment. */
export const partsOf = (text: string | null | undefined) => numbers(text || toWire(new Date()))
