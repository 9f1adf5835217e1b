import { day, toWire } from '@/shell/display'

/** The earliest time for a visit: now; from half past on the next full hour, except after 22:00. */
export function earliestVisit(now: Date): Date {
  const [hour = 0, minute = 0] = toWire(now).slice(11, 16).split(':').map(Number)
  return minute > 29 && hour < 22 ? new Date(now.getTime() + (60 - minute) * 60_000) : now
}

/** The time that is sent for a picked day: its midnight, or on the earliest day the earliest possible time. */
export const visitTime = (picked: string, earliest: Date) =>
  day(picked) === toWire(earliest, 'day') ? toWire(earliest) : picked
