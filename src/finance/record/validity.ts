import { codeOptions, codeText } from '@/shell/display'
import { addressChildCode, addressTopCode } from '../codes'
import { Category } from '../order'

/** The value of the empty option on the second wheel, for a validity without details. */
export const noDetail = -1

/** By address category: the codes of the details (`addressChildCode`) of a valid, an invalid and a false address. */
const details: Record<number, number[][]> = {
  [Category.city]: [[0, 1], [7, 3, 4, 14], [noDetail]],
  [Category.countryside]: [
    [0, 1],
    [2, 3, 4, 14],
    [5, 6],
  ],
  [Category.workplace]: [[8, 9], [10, 11, 12, 13, 14], [noDetail]],
}

/** The options of the two linked picker wheels for an address category; empty without a category. */
export const validityChoices = (category?: number | null) =>
  codeOptions(addressTopCode).flatMap((top) => {
    const codes = details[category ?? -1]?.[top.value]
    const children = codes?.map((value) => ({ value, text: codeText(addressChildCode, value) }))
    return children ? [{ ...top, children }] : []
  })
