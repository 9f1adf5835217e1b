import type { OrderRecord } from '@/api/install/orderRecord'
import { formatPayStatus } from '@/order/codes'
import { codeText } from '@/shell/display'
import type { FeePolicy } from './policies'

/** What the fee card shows. */
export interface FeeView {
  settlementLabel: string
  settlement?: string | null
  /** This team takes the money: it sees the amount and how the payment stands. */
  collects: boolean
  amount?: number | null
  paid: boolean
  stamp?: string
  payable: boolean
}

/** Undefined when the order has no fee card. */
export function feeView(
  { workFeeInfo: fee, workServiceInfo }: OrderRecord,
  policy: FeePolicy,
): FeeView | undefined {
  if (!fee || !policy.payTypes.includes(fee.payType ?? -1)) return undefined
  const collects = !policy.ownTeamOnly || workServiceInfo?.privoder === 0
  const paid = fee.payStatus === 1
  const otherStamp =
    policy.stampsEveryStatus && fee.payStatus ? codeText(formatPayStatus, fee.payStatus) : undefined
  return {
    settlementLabel: policy.settlementLabel,
    settlement: fee.payTypeName,
    collects,
    amount: policy.amount.map((field) => fee[field]).find(Boolean),
    paid,
    stamp: paid ? '已付款' : otherStamp,
    payable: collects && (policy.payableUntil === 'paid' ? !paid : fee.payStatus === 0),
  }
}
