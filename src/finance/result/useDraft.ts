import { reactive } from 'vue'
import type { FinanceOrder } from '@/api/finance/orders'
import { useFees } from '../fees/useFees'
import { newFees, type VisitFees } from '../fees/visitFees'
import { hasCategory } from '../order'
import { readAfterLoan, readBeforeLoan, type Entries } from '../record/entries'
import { readInquiries } from '../record/inquiries'
import { snapshot, withChanges, type Contents } from './changes'
import { joinFiles, splitFiles, type FileGroups } from './fileGroups'
import type { Variant } from './variants'

/** All that the user enters for a visit. The result screen and the recorder's form edit the same draft. */
interface Draft {
  entries: Entries
  files: FileGroups
  fees: VisitFees
  /** The phone's copy, worked on without a network. Null: there is none to take; undefined: no answer yet. */
  copy?: FinanceOrder | null
  /** The entries and files of that copy are in the draft. */
  holdsCopy?: boolean
  /**
   * The states that the servers or the phone may hold: the one last loaded or saved, then those of later saves that
   * seem to have failed. What differs from any of them is the user's change. Empty until the order has loaded.
   */
  held: Contents[]
}

/** By order and source. They last as long as the page, so what a screen could not save is not lost. */
const drafts = new Map<string, Draft>()

function draftOf(id: string, variant: Variant): Draft {
  const key = [id, variant.offline, variant.beforeLoan].join()
  if (!drafts.has(key))
    drafts.set(key, {
      entries: reactive<Entries>({ answers: {}, inquiries: readInquiries([]) }),
      files: reactive(splitFiles([], variant)),
      fees: reactive(newFees()),
      held: [],
    })
  return drafts.get(key)!
}

export function useDraft(id: string, variant: Variant, onlyFees = false) {
  const draft = draftOf(id, variant)
  const { entries, files } = draft
  const fees = useFees(id, { ...variant, onlyFees }, draft.fees)

  const contents = (): Contents => ({ ...entries, files: joinFiles(files, variant) })

  const read = (order: FinanceOrder): Contents => ({
    ...(variant.beforeLoan ? readBeforeLoan : readAfterLoan)(order, variant),
    files: joinFiles(splitFiles(order.resourceModule ?? [], variant), variant),
  })

  return {
    draft,
    entries,
    files,
    fees,
    /**
     * Takes a newly loaded order and lays the user's unsaved changes over it, entry by entry. `held` is the order as
     * the servers have it, if `order` already contains the phone's copy.
     */
    take(order: FinanceOrder, held = order) {
      const entered = contents()
      let fresh = read(order)
      // The result screen and the form suggest different address categories: the first suggestion stays.
      if (draft.held.length && !hasCategory(order)) fresh.answers.addressType = entries.answers.addressType
      for (const before of draft.held) fresh = withChanges(fresh, before, entered)
      draft.held = [snapshot(read(held))]
      // Changes the answers and the file lists in place: running uploads and open dialogs still refer to them.
      Object.assign(entries.answers, fresh.answers)
      entries.inquiries = fresh.inquiries
      for (const [name, list] of Object.entries(splitFiles(fresh.files, variant)))
        files[name as keyof FileGroups].splice(0, Infinity, ...list)
      if (!variant.offline) fees.take(order)
    },
    /** Notes what is about to be saved. Call the returned function once the save has succeeded. */
    saving() {
      const sent = snapshot(contents())
      // The offline form saves no files: the phone keeps those that it has.
      if (variant.offline && !variant.isResult) sent.files = draft.held[0]!.files
      const feesSaved = fees.saving()
      draft.held.push(sent)
      return () => {
        draft.held = [sent]
        if (!variant.offline) feesSaved()
      }
    },
  }
}
