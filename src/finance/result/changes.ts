// Merges the user's unsaved changes into a newly loaded order.
import type { FinanceResource } from '@/api/finance/orders'
import { differences, type Entries } from '../record/entries'
import type { Inquiries } from '../record/inquiries'

export interface Contents extends Entries {
  files: FinanceResource[]
}

const markOf = ({ resourceId, createTimeStamp, url }: FinanceResource) => resourceId || createTimeStamp || url
const twinIn = (files: FinanceResource[], file: FinanceResource) =>
  files.find((one) => markOf(one) === markOf(file))

export const snapshot = <Data>(data: Data) => JSON.parse(JSON.stringify(data)) as Data

function withFiles(fresh: FinanceResource[], before: FinanceResource[], now: FinanceResource[]) {
  const added = now.filter((file) => !twinIn(before, file))
  const removed = before.filter((file) => !twinIn(now, file))
  const kept = fresh
    .filter((file) => !twinIn([...added, ...removed], file))
    .map((file) => {
      const own = twinIn(now, file)
      return own && own.remark !== twinIn(before, file)?.remark ? { ...file, remark: own.remark } : file
    })
  return [...kept, ...added]
}

/** The fresh contents with all that differs between `before` and `now`, entry by entry. */
export function withChanges(fresh: Contents, before: Contents, now: Contents): Contents {
  const inquiries = Object.entries(fresh.inquiries).map(([person, inquiry]) => {
    const asked = person as keyof Inquiries
    return [person, { ...inquiry, ...differences(before.inquiries[asked], now.inquiries[asked]) }]
  })
  return {
    answers: { ...fresh.answers, ...differences(before.answers, now.answers) },
    inquiries: Object.fromEntries(inquiries) as Inquiries,
    files: withFiles(fresh.files, before.files, now.files),
  }
}
