import { always, type InfoRow } from '@/components/cards/infoRow'
import { formatPayStatus } from '@/order/codes'
import { codeText } from '@/shell/display'
import type { OrderView } from './orderView'

/** The order is paid for by itself, and not by period or by contract (payment types 2 and 5). */
const paidPerOrder = ({ fee }: OrderView) => ![2, 5].includes(fee.payType ?? -1)

const paidByOthers = ({ order, knowsFeeItems }: OrderView) =>
  knowsFeeItems && order.workFeeItem?.some(({ paySource }) => paySource === 2)

const price = ({ fee }: OrderView) => fee.price || fee.payAblePrice

/** The amount is hidden until the customer is asked for it (0), and while his payment is under review (4). */
const isSettled = ({ fee }: OrderView) => ![0, 4].includes(fee.payStatus ?? -1)

export const feeRows: InfoRow<OrderView>[] = [
  {
    label: ({ settlementLabel = '' }) => settlementLabel,
    value: ({ fee }) => fee.payTypeName,
    when: always,
  },
  {
    label: '本单费用',
    main: true,
    value: (view) => `￥${price(view)}`,
    when: (view) => paidPerOrder(view) && isSettled(view) && !paidByOthers(view) && price(view),
  },
  {
    label: '付款状态',
    value: ({ fee }) => codeText(formatPayStatus, fee.payStatus),
    when: paidPerOrder,
  },
]

export const hasFee = ({ order, settlementLabel }: OrderView) => !!order.workFeeInfo && !!settlementLabel
