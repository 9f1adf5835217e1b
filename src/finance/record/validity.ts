import { codeOptions, codeText } from '@/shell/display'
import { addressChildCode, addressTopCode } from '../codes'
import { Category } from '../order'

/** Stands on the second wheel where a validity has no detail. */
export const noDetail = -1

/** The details of a valid, an invalid and a false address. */
const details: Record<number, number[][]> = {
  [Category.city]: [[0, 1], [7, 3, 4, 14], [noDetail]],
  [Category.countryside]: [
    [0, 1],
    [2, 3, 4, 14],
    [5, 6],
  ],
  [Category.workplace]: [[8, 9], [10, 11, 12, 13, 14], [noDetail]],
}

/** The two linked wheels of an address category; nothing while it has not been set. */
export const validityChoices = (category?: number | null) =>
  codeOptions(addressTopCode).flatMap((top) => {
    const codes = details[category ?? -1]?.[top.value]
    const children = codes?.map((value) => ({ value, text: codeText(addressChildCode, value) }))
    return children ? [{ ...top, children }] : []
  })
