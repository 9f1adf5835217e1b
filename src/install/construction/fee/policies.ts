import type { FeeInfo } from '@/api/install/orderRecord'

/** `payStatus` 0: the customer hasn't been asked for money yet; 5: he has. */
export const isUnpaid = (fee?: FeeInfo | null) => !!fee && [0, 5].includes(fee.payStatus ?? 0)

/** Whether a draft is sent before a payment. `tried`: the payment goes on when that fails; `needed`: it doesn't. */
export type Draft = 'none' | 'tried' | 'needed'

/** How a form deals with what the customer pays on site. */
export interface FeePolicy {
  /** The `payType`s for which the card shows. */
  payTypes: number[]
  /** The first of these that is set is the amount. */
  amount: ('price' | 'payAblePrice')[]
  settlementLabel: string
  /** The customer's team collects nothing: it sees no amount and no button, and the payment link is closed. */
  ownTeamOnly?: boolean
  /** The button is there until the fee is paid, or only until the customer has been asked for it. */
  payableUntil: 'paid' | 'charged'
  /** The card stamps every status behind 0, not only a payment. */
  stampsEveryStatus?: boolean
  /** Before the fee is worked out, and before a payment that is opened again. */
  draft: { first: Draft; again: Draft }
  /** Which of the servers' `payType`s lead to the payment, and what is said of others; without it all do. */
  online?: { payTypes: number[]; otherwise: string }
  /** When the form follows the payment: while the card shows, whatever the `payType`, or not at all. */
  poll: 'withCard' | 'anyPayType' | 'never'
  pollEndsWithLink?: boolean
  /** The `payType`s whose fee locks the goods once it has been worked out; without it all do. */
  lockingPayTypes?: number[]
}

export const maySubmitAtOnce = '本单无需在线支付，可直接提交'
