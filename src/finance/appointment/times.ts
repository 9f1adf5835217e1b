import { day, toWire } from '@/shell/display'

/** From half past on it is the next full hour, except late in the evening. */
export function earliestVisit(now: Date): Date {
  const [hour = 0, minute = 0] = toWire(now).slice(11, 16).split(':').map(Number)
  return minute > 29 && hour < 22 ? new Date(now.getTime() + (60 - minute) * 60_000) : now
}

/** A picked day stands for its midnight; the first one on offer for the earliest moment itself. */
export const visitTime = (picked: string, earliest: Date) =>
  day(picked) === toWire(earliest, 'day') ? toWire(earliest) : picked
