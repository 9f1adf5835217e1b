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

/** All that the user enters for a visit. The result screen and the recorder's form edit the same one. */
interface Draft {
  entries: Entries
  files: FileGroups
  fees: VisitFees
  /** The order as it was worked on without a network; undefined until the phone has told. */
  copy?: FinanceOrder | null
  /** The entries and files of that copy are in the draft. */
  holdsCopy?: boolean
  /**
   * What the order's source may hold: first as it was last read or saved, then what has been sent since and was never
   * answered. Empty until the order has been read.
   */
  held: Contents[]
}

/** By order and source. They last as long as the page. */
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

export function useDraft(id: string, variant: Variant, isFinishedOrder = false) {
  const draft = draftOf(id, variant)
  const { entries, files } = draft
  const fees = useFees(id, { ...variant, isFinishedOrder }, draft.fees)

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
     * Takes a freshly read order; what the user has changed since stays, entry by entry. `held`: the order as its
     * source has it, where that is not the one to be shown.
     */
    take(order: FinanceOrder, held = order) {
      const entered = contents()
      let fresh = read(order)
      // The screens suggest different categories; the first suggestion stands.
      if (draft.held.length && !hasCategory(order)) fresh.answers.addressType = entries.answers.addressType
      for (const before of draft.held) fresh = withChanges(fresh, before, entered)
      draft.held = [snapshot(read(held))]
      // In place: a photo that is on its way and an open question know the record and the lists as they were.
      Object.assign(entries.answers, fresh.answers)
      entries.inquiries = fresh.inquiries
      for (const [name, list] of Object.entries(splitFiles(fresh.files, variant)))
        files[name as keyof FileGroups].splice(0, Infinity, ...list)
      if (!variant.offline) fees.take(order)
    },
    /** Notes what is about to be saved. Call the result once it is. */
    saving() {
      const sent = snapshot(contents())
      // The offline form leaves the files alone.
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
