import { twoDigits } from '@/shell/display'

// Names and stamps by which files with the same original name can be told apart.

const threeDigits = () => String(Math.floor(Math.random() * 1000)).padStart(3, '0')

/** The name of a negotiation's file: the first 15 characters, the borrower, three random digits, the extension. */
export const borrowerFileName = (name: string, borrower: string | null | undefined) =>
  `${name.slice(0, 15)}${borrower ?? ''}${threeDigits()}.${name.split('.').pop()}`

const givenStamps = new Set<string>()

/** A `createTimeStamp` for a file made without a network. It identifies the file, so no stamp is given twice. */
export function newStamp(now = new Date()): string {
  const date = `${now.getFullYear()}${twoDigits(now.getMonth() + 1)}${twoDigits(now.getDate())}`
  const time = [now.getHours(), now.getMinutes(), now.getSeconds()].map(twoDigits).join('')
  const stamp = `${date}_${time}${now.getMilliseconds()}${threeDigits()}`
  if (givenStamps.has(stamp)) return newStamp(new Date(now.getTime() + 1))
  givenStamps.add(stamp)
  return stamp
}
