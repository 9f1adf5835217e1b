import type { FeeInfo } from '@/api/install/orderRecord'

/** `payStatus` 0: the customer hasn't been asked for the fee yet; 5: he has, but hasn't paid. */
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
  /** Only our own team collects the fee. The client's sees no amount and no button, and its payment link is closed. */
  ownTeamOnly?: boolean
  /** "客户付款" is offered until the fee is paid, or only until the customer has been asked for it. */
  payableUntil: 'paid' | 'charged'
  /** The card shows a stamp for every `payStatus` but 0, not only for a paid fee. */
  stampsEveryStatus?: boolean
  /** `first`: before the fee is worked out; `again`: before the payment is opened once more. */
  draft: { first: Draft; again: Draft }
  /** The `payType`s that lead to the payment, and the toast for all others. Without this entry every one does. */
  online?: { payTypes: number[]; otherwise: string }
  /** When the form keeps asking whether the customer has paid: while the card shows, with any `payType`, or never. */
  poll: 'withCard' | 'anyPayType' | 'never'
  /** Once the payment link is closed, the form stops asking whether the customer has paid. */
  pollEndsWithLink?: boolean
  /** The `payType`s whose fee locks the goods once it has been worked out. Without this entry every one does. */
  lockingPayTypes?: number[]
}

export const maySubmitAtOnce = '本单无需在线支付，可直接提交'
