import { reactive } from 'vue'
import type { FinanceOrder } from '@/api/finance/orders'
import { useFees, type FeeChanges } from '../fees/useFees'
import { readAfterLoan, readBeforeLoan, type Entries } from '../record/entries'
import { readInquiries } from '../record/inquiries'
import { changesSince, snapshot, withChanges, type Changes, type Contents } from './changes'
import { joinFiles, splitFiles } from './fileGroups'
import type { Variant } from './variants'

/** What a form could not save when it was left, by order. The next screen that reads the order takes it up. */
const leftBehind = new Map<string, { changes: Changes; fees: FeeChanges }>()

/**
 * The order as a form has found it since the result screen last read it. What stood there has been saved, even if
 * the answer to that save was lost, and must not be laid over what the form has made of it.
 */
const foundByForm = new Map<string, FinanceOrder>()

/** All that the user enters on a screen. It outlives every reading of the order until it has been saved. */
export function useDraft(id: string, variant: Variant) {
  const key = `${variant.offline}:${id}`
  const entries = reactive<Entries>({ answers: {}, inquiries: readInquiries([]) })
  const files = reactive(splitFiles([], variant))
  const fees = useFees(id, variant)
  /** As the order's source holds them. */
  let stored: Contents | undefined

  const contents = (): Contents => ({ ...entries, files: joinFiles(files, variant) })

  const read = (order: FinanceOrder): Contents => ({
    ...(variant.beforeLoan ? readBeforeLoan : readAfterLoan)(order, variant),
    files: joinFiles(splitFiles(order.resourceModule ?? [], variant), variant),
  })

  /** The entries that the order's source doesn't have yet. */
  function unsavedSince(before: Contents, found?: FinanceOrder): Changes {
    const changes = changesSince(before, contents())
    return found ? changesSince(read(found), withChanges(read(found), changes)) : changes
  }

  /** `held`: the order as its source has it, where that is not the one to be shown. */
  function take(order: FinanceOrder, held = order) {
    const left = leftBehind.get(key)
    leftBehind.delete(key)
    const found = foundByForm.get(key)
    if (variant.isResult) foundByForm.delete(key)
    else if (!found) foundByForm.set(key, snapshot(order))

    let fresh = read(order)
    // An empty stored text leaves its field as it is.
    for (const text of ['Remark', 'OffsetReason', 'AccessDetail'] as const)
      if (entries.answers[text]) fresh.answers[text] ||= entries.answers[text]
    if (stored) fresh = withChanges(fresh, unsavedSince(stored, found))
    if (left) fresh = withChanges(fresh, left.changes)
    stored = snapshot(read(held))
    Object.assign(entries, { answers: fresh.answers, inquiries: fresh.inquiries })
    Object.assign(files, splitFiles(fresh.files, variant))
    if (variant.offline) return
    if (found) fees.forgetHeldBy(found)
    fees.take(order, left?.fees)
  }

  return {
    entries,
    files,
    fees,
    take,
    /** Notes what is about to be saved. Call the result once it is; later entries stay unsaved. */
    saving() {
      const sent = snapshot(contents())
      const sentFees = fees.unsaved()
      return () => {
        stored = sent
        if (!variant.offline) fees.saved(sentFees)
      }
    },
    leaveBehind() {
      if (stored) leftBehind.set(key, { changes: unsavedSince(stored), fees: fees.unsaved() })
    },
  }
}
