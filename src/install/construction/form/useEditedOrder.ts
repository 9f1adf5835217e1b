import { withoutQuery } from '@/api/resource'
import { placeFields } from '@/components/fields/region'
import { isUnpaid } from '../fee/policies'
import type { FormOrder } from './formOrder'

/** What only the servers write. */
const serverFields = ['signType', 'postFillWorkOrder', 'workFeeInfo', 'workStatus']

interface Options {
  /** Called when a record from the servers has taken the old one's place. */
  replaced: () => void
  workingFields?: readonly string[]
}

/** Keeps the user's entries apart from the servers' answers: what he hasn't saved counts for more than they do. */
export function useEditedOrder(order: FormOrder, { replaced, workingFields = [] }: Options) {
  const noEntries = new Set([...serverFields, ...workingFields])
  const entries = () =>
    JSON.stringify(order, (name, value: unknown) => {
      if (noEntries.has(name)) return undefined
      // Showing a photo is enough to change its address.
      return name === 'url' && typeof value === 'string' ? withoutQuery(value) : value
    })

  let saved = entries()
  const hasUnsaved = () => entries() !== saved
  const markSaved = () => void (saved = entries())

  /** For what the form fills in by itself. */
  function withoutEntry(change: () => void) {
    const wasSaved = !hasUnsaved()
    change()
    if (wasSaved) markSaved()
  }

  /** Takes a record from the servers: whole, or only what no form changes. */
  function take(fresh: FormOrder, whole: boolean) {
    const { signType, postFillWorkOrder, workFeeInfo } = fresh
    // The answer may have left before the payment came in.
    if (order.workFeeInfo?.payStatus === 1 && isUnpaid(workFeeInfo))
      Object.assign(workFeeInfo!, { payStatus: 1, price: order.workFeeInfo.price })
    if (!whole) {
      const { workStatus, installTime, installAddress } = fresh.workOrderInfo
      return withoutEntry(() => {
        Object.assign(order, { signType, postFillWorkOrder, workFeeInfo })
        const visit = { installTime, installAddress, ...placeFields(fresh.workOrderInfo) }
        Object.assign(order.workOrderInfo, { workStatus, ...visit })
      })
    }
    for (const part of Object.keys(order)) if (!(part in fresh)) Reflect.deleteProperty(order, part)
    Object.assign(order, fresh)
    replaced()
    markSaved()
  }

  /**
   * Reads the order anew; tells whether it was taken whole, which it is where it `may` be and nothing is unsaved. Nothing
   * when the servers don't know it.
   */
  async function reload(
    read: () => Promise<FormOrder | undefined>,
    may = true,
  ): Promise<boolean | undefined> {
    const before = saved
    const fresh = await read()
    if (!fresh) return undefined
    const whole = may && saved === before && !hasUnsaved()
    take(fresh, whole)
    return whole
  }

  /** Call it as a request leaves, and its result once the servers have stored the order, with their record if it counts. */
  function beginSave() {
    const sent = entries()
    return (stored?: FormOrder) => {
      saved = sent
      if (stored) take(stored, !hasUnsaved())
    }
  }

  return { hasUnsaved, markSaved, withoutEntry, reload, beginSave }
}

export type EditedOrder = ReturnType<typeof useEditedOrder>
