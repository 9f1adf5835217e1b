import { always, type InfoRow } from '@/components/infoRow'
import type { FeeInfo } from '@/api/orderRecord'
import { codeText, formatPayStatus } from '@/shell/display'
import type { OrderView } from './orderView'

const feeOf = ({ order }: OrderView): FeeInfo => order.workFeeInfo ?? {}

/** Otherwise it is settled by period or by contract. */
const paidPerOrder = (view: OrderView) => ![2, 5].includes(feeOf(view).payType ?? -1)

const paidByOthers = ({ order, knowsFeeItems }: OrderView) =>
  knowsFeeItems && order.workFeeItem?.some(({ paySource }) => paySource === 2)

const price = (view: OrderView) => feeOf(view).price || feeOf(view).payAblePrice

/** Nothing is told about a fee that is still to be paid or under review. */
const isSettled = (view: OrderView) => ![0, 4].includes(feeOf(view).payStatus ?? -1)

export const feeRows: InfoRow<OrderView>[] = [
  {
    label: ({ settlementLabel = '' }) => settlementLabel,
    value: (view) => feeOf(view).payTypeName,
    when: always,
  },
  {
    label: '本单费用',
    value: (view) => `￥${price(view)}`,
    when: (view) => paidPerOrder(view) && isSettled(view) && !paidByOthers(view) && price(view),
  },
  {
    label: '付款状态',
    value: (view) => codeText(formatPayStatus, feeOf(view).payStatus),
    when: paidPerOrder,
  },
]

export const hasFee = ({ order, settlementLabel }: OrderView) => !!order.workFeeInfo && !!settlementLabel
