import { onUnmounted, reactive } from 'vue'
import type { FinanceOrder } from '@/api/finance/orders'
import { useFees, type FeeChanges } from '../fees/useFees'
import { hasCategory } from '../order'
import { readAfterLoan, readBeforeLoan, type Entries } from '../record/entries'
import { readInquiries } from '../record/inquiries'
import { changesSince, snapshot, withChanges, type Changes, type Contents } from './changes'
import { joinFiles, splitFiles } from './fileGroups'
import type { Variant } from './variants'

interface Unsaved {
  changes: Changes
  fees: FeeChanges
}

/** What a form could not save when it was left, by order. The next screen that reads the order takes it up. */
const leftBehind = new Map<string, Unsaved>()

/** By order: asks the result screen under a form for what it could not save before the recording. */
const results = new Map<string, (order: FinanceOrder) => Unsaved | undefined>()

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

  /**
   * The form goes on from these entries, and saves them or leaves them behind as its own; kept here too, they would
   * be laid over what the user makes of them there. Files stay: not every form writes them.
   */
  function handOver(order: FinanceOrder): Unsaved | undefined {
    if (!stored) return undefined
    const now = snapshot(contents())
    const changes = changesSince({ ...stored, files: now.files }, now)
    // The form would start from a category of its own, which may not ask the persons that were asked here.
    if (!hasCategory(order)) changes.answers.addressType = now.answers.addressType
    stored = { ...now, files: stored.files }
    const unsavedFees = fees.unsaved()
    if (!variant.offline) fees.saved(unsavedFees)
    return { changes, fees: unsavedFees }
  }

  if (variant.isResult) {
    results.set(key, handOver)
    onUnmounted(() => results.get(key) === handOver && results.delete(key))
  }

  /** `held`: the order as its source has it, where that is not the one to be shown. */
  function take(order: FinanceOrder, held = order) {
    const handed = variant.isResult ? undefined : results.get(key)?.(order)
    const carried = [leftBehind.get(key), handed].filter((one) => !!one)
    leftBehind.delete(key)
    const found = foundByForm.get(key)
    if (variant.isResult) foundByForm.delete(key)
    else if (!found) foundByForm.set(key, snapshot(order))

    let fresh = read(order)
    // An empty stored text leaves its field as it is.
    for (const text of ['Remark', 'OffsetReason', 'AccessDetail'] as const)
      if (entries.answers[text]) fresh.answers[text] ||= entries.answers[text]
    if (stored) fresh = withChanges(fresh, unsavedSince(stored, found))
    for (const { changes } of carried) fresh = withChanges(fresh, changes)
    stored = snapshot(read(held))
    entries.answers = fresh.answers
    entries.inquiries = fresh.inquiries
    Object.assign(files, splitFiles(fresh.files, variant))
    if (!variant.offline) fees.take(order, ...carried.map((one) => one.fees))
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
