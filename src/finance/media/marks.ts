import { twoDigits } from '@/shell/display'

// What tells one file from another of the same name.

const threeDigits = () => String(Math.floor(Math.random() * 1000)).padStart(3, '0')

/** The name of a negotiation's file: its beginning, whose case it is, three digits, its extension. */
export const borrowerFileName = (name: string, borrower: string | null | undefined) =>
  `${name.slice(0, 15)}${borrower ?? ''}${threeDigits()}.${name.split('.').pop()}`

const givenStamps = new Set<string>()

/** Marks a file as made without a network. It is found again by this, so no stamp is given twice. */
export function newStamp(now = new Date()): string {
  const date = `${now.getFullYear()}${twoDigits(now.getMonth() + 1)}${twoDigits(now.getDate())}`
  const time = [now.getHours(), now.getMinutes(), now.getSeconds()].map(twoDigits).join('')
  const stamp = `${date}_${time}${now.getMilliseconds()}${threeDigits()}`
  if (givenStamps.has(stamp)) return newStamp(new Date(now.getTime() + 1))
  givenStamps.add(stamp)
  return stamp
}
