import { finishedNumber, numberText } from '@/components/fields/numberText'

type Amount = number | string | null | undefined

/** A zero that was typed is text, and counts. */
export const isMissing = (amount: Amount) => !amount

/** The amount in its field. A deduction is entered without a sign; the field puts its mark in front. */
export function shownAmount(amount: Amount, ifMinus: boolean): string {
  const text = String(amount ?? '')
  return text && ifMinus ? `-${text.replace(/^-/, '')}` : text
}

/** What counts of the field's text: yuan and fen. */
export const typedAmount = (text: string, ifMinus: boolean) =>
  numberText(ifMinus ? text.replace(/^-/, '') : text, { decimals: 2, min: 0, max: 999999.99 })

export function sentAmount(amount: Amount, ifMinus: boolean): Amount {
  if (ifMinus && Number(amount) > 0) return -Number(amount)
  return typeof amount === 'string' ? finishedNumber(amount, {}) : amount
}
