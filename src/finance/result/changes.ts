// What the user has changed since an order was read or saved, and how that is laid over a newer reading.
import type { FinanceResource } from '@/api/finance/orders'
import type { Inquiry, VisitRecord } from '@/api/finance/visitRecord'
import type { Asked } from '../asked'
import { differences, type Entries } from '../record/entries'

export interface Contents extends Entries {
  files: FinanceResource[]
}

export interface Changes {
  answers: VisitRecord
  inquiries: [Asked, Inquiry][]
  added: FinanceResource[]
  removed: FinanceResource[]
  /** Files whose remark was edited. */
  remarked: FinanceResource[]
}

const markOf = ({ resourceId, createTimeStamp, url }: FinanceResource) => resourceId || createTimeStamp || url
const twinIn = (files: FinanceResource[], file: FinanceResource) =>
  files.find((one) => markOf(one) === markOf(file))

export const snapshot = <Data>(data: Data) => JSON.parse(JSON.stringify(data)) as Data

export const changesSince = (before: Contents, now: Contents): Changes => ({
  answers: differences(before.answers, now.answers),
  inquiries: (Object.keys(now.inquiries) as Asked[]).map((person) => [
    person,
    differences(before.inquiries[person], now.inquiries[person]),
  ]),
  added: now.files.filter((file) => !twinIn(before.files, file)),
  removed: before.files.filter((file) => !twinIn(now.files, file)),
  remarked: now.files.filter((file) => (twinIn(before.files, file) ?? file).remark !== file.remark),
})

/** Entry by entry: the recorder's form may have saved other answers of the same record meanwhile. */
export function withChanges({ answers, inquiries, files }: Contents, changes: Changes): Contents {
  const { added, removed, remarked } = changes
  const merged = { ...inquiries }
  for (const [person, changed] of changes.inquiries) merged[person] = { ...inquiries[person], ...changed }
  const kept = files
    .filter((file) => !twinIn([...added, ...removed], file))
    .map((file) => {
      const edited = twinIn(remarked, file)
      return edited ? { ...file, remark: edited.remark } : file
    })
  return { answers: { ...answers, ...changes.answers }, inquiries: merged, files: [...kept, ...added] }
}
