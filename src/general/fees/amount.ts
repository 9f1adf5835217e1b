import { finishedNumber, numberText } from '@/components/fields/numberText'

type Amount = number | string | null | undefined

/** A typed amount is text, so a typed "0" isn't missing. */
export const isMissing = (amount: Amount) => !amount

/** The text in the amount field. The user types a deduction without a sign, and the field adds the minus. */
export function shownAmount(amount: Amount, ifMinus: boolean): string {
  const text = String(amount ?? '')
  return text && ifMinus ? `-${text.replace(/^-/, '')}` : text
}

/** The amount in the text of the field, with at most two decimals. */
export const typedAmount = (text: string, ifMinus: boolean) =>
  numberText(ifMinus ? text.replace(/^-/, '') : text, { decimals: 2, min: 0, max: 999999.99 })

export function sentAmount(amount: Amount, ifMinus: boolean): Amount {
  if (ifMinus && Number(amount) > 0) return -Number(amount)
  return typeof amount === 'string' ? finishedNumber(amount, {}) : amount
}
