import { withoutQuery } from '@/api/resource'
import { placeFields } from '@/components/fields/region'
import { isUnpaid } from '../fee/policies'
import type { FormOrder } from './formOrder'

/** Fields that only the servers write. */
const serverFields = ['signType', 'postFillWorkOrder', 'workFeeInfo', 'workStatus']

interface Options {
  /** Called when a record from the servers has taken the old one's place. */
  replaced: () => void
  /** Fields that the form keeps on the order for itself: a change in them is no entry of the user. */
  workingFields?: readonly string[]
}

/** Knows whether the order has unsaved entries, and takes over records from the servers without losing those. */
export function useEditedOrder(order: FormOrder, { replaced, workingFields = [] }: Options) {
  const noEntries = new Set([...serverFields, ...workingFields])
  const entries = () =>
    JSON.stringify(order, (name, value: unknown) => {
      if (noEntries.has(name)) return undefined
      // Merely showing a photo adds a query to its address, for a smaller picture.
      if (name === 'url' && typeof value === 'string') return withoutQuery(value)
      // The servers may leave out an empty field that the form sets to null.
      return value ?? undefined
    })

  let saved = entries()
  const hasUnsaved = () => entries() !== saved
  const markSaved = () => void (saved = entries())

  /** Makes a change that is no entry of the user: an order without unsaved entries stays so. */
  function withoutEntry(change: () => void) {
    const wasSaved = !hasUnsaved()
    change()
    if (wasSaved) markSaved()
  }

  /** Takes over a record from the servers: all of it, or only the fields that no form edits. */
  function take(fresh: FormOrder, whole: boolean) {
    const { signType, postFillWorkOrder, workFeeInfo } = fresh
    // The servers may have sent this record before the payment came in: a fee that is known as paid stays paid.
    if (order.workFeeInfo?.payStatus === 1 && isUnpaid(workFeeInfo))
      Object.assign(workFeeInfo!, { payStatus: 1, price: order.workFeeInfo.price })
    if (!whole) {
      const { workStatus, installTime, installAddress, linkMan, linkTel } = fresh.workOrderInfo
      return withoutEntry(() => {
        Object.assign(order, { signType, postFillWorkOrder, workFeeInfo })
        const visit = { installTime, installAddress, linkMan, linkTel, ...placeFields(fresh.workOrderInfo) }
        Object.assign(order.workOrderInfo, { workStatus, ...visit })
      })
    }
    for (const part of Object.keys(order)) if (!(part in fresh)) Reflect.deleteProperty(order, part)
    Object.assign(order, fresh)
    replaced()
    markSaved()
  }

  /**
   * Reads the order again. It is replaced as a whole if it `may` be, has no unsaved entries and was not saved during
   * the reading. Gives whether that was so; undefined when the servers don't know the order.
   */
  async function reload(
    read: () => Promise<FormOrder | undefined>,
    may = () => true,
  ): Promise<boolean | undefined> {
    const before = saved
    const fresh = await read()
    if (!fresh) return undefined
    const whole = may() && saved === before && !hasUnsaved()
    take(fresh, whole)
    return whole
  }

  /**
   * Call this when a save is sent. Call the function that it gives when the servers have stored the order, with their
   * record if the form takes that over.
   */
  function beginSave() {
    const sent = entries()
    return (stored?: FormOrder) => {
      saved = sent
      if (!stored) return
      // The servers may leave out even these, by which the next request finds its order and its path.
      stored.workOrderInfo.id ??= order.workOrderInfo.id
      stored.workOrderInfo.orderType ??= order.workOrderInfo.orderType
      take(stored, !hasUnsaved())
    }
  }

  return { hasUnsaved, markSaved, withoutEntry, reload, beginSave }
}

export type EditedOrder = ReturnType<typeof useEditedOrder>
