import type { OrderRecord } from '../../../src/api/install/orderRecord'
import { hasPaid } from '../../shared/customer'
import type { Api } from '../api'
import type { Feature } from '../feature'
import { Refusal } from '../refusal'
import { orderOf } from '../workflow'
import type { DemoOrder, World } from '../world'

const feeOf = ({ record }: DemoOrder) => ((record as OrderRecord).workFeeInfo ??= {})

function pay(world: World, order: DemoOrder) {
  const fee = feeOf(order)
  if (hasPaid(world.now, order.payAsked)) fee.payStatus = 1
  // Once paid, a prepaid order that a user has created moves on to its dispatch; example orders stay.
  if (order.isNew && order.status === 16 && fee.payStatus === 1) order.status = 3
  return { payStatus: fee.payStatus === 1 ? 1 : 0, price: fee.price || fee.payAblePrice }
}

/** Whether the customer has paid by payment code, or a proof of his payment was submitted. */
export const hasPayment = (world: World, order: DemoOrder) =>
  pay(world, order).payStatus === 1 || feeOf(order).payStatus === 4

/** Registers an endpoint that takes the proof of a payment made in another way than by payment code. */
export const submitPayment = (on: Api, path: string) =>
  on.post(
    path,
    {
      workOrderId: 'text',
      payType: 'number',
      payTypeName: 'text',
      paySource: 'number',
      workResourceInfo: 'list',
    },
    ({ world, given }) => {
      feeOf(orderOf(world, given.workOrderId)).payStatus = 4
    },
  )

export default {
  controller(on) {
    on.post(
      'OnlinePayment/GetPayOrder',
      { workOrderId: 'text', type: 'number', payWay: 'number', businessModel: 'number' },
      ({ world, given }) => {
        const order = orderOf(world, given.workOrderId)
        const { payStatus, price } = pay(world, order)
        const { workGoodsInfo } = order.record as OrderRecord
        order.payAsked ??= world.now
        return {
          payCondition: [0, 1, 3].includes(feeOf(order).payType ?? -1) ? 0 : 1,
          payStatus,
          payInfo: {
            paymentTotalAmount: price,
            payUrl: `https://pay.example/${world.name}/${order.id}?t=${Date.parse(world.now)}`,
            payProducInfo: workGoodsInfo?.map(({ workGoodsInfo: line }, place) => ({
              goodsPriceName: line?.saleName ?? line?.goodsName,
              goodsCount: line?.goodsAmount ?? 1,
              goodsPrice: place ? 0 : price,
            })),
          },
        }
      },
    )
    on.get('OnlinePayment/CheckPayStatus', { workOrderId: 'text' }, ({ world, given }) =>
      pay(world, orderOf(world, given.workOrderId)),
    )
    on.get('OnlinePayment/CancelPayOrder', { workOrderId: 'text' }, ({ world, given }) => {
      const order = orderOf(world, given.workOrderId)
      if (pay(world, order).payStatus) throw new Refusal('客户已支付，无法取消')
      order.payAsked = undefined
      feeOf(order).payStatus = 0
    })
    submitPayment(on, 'OnlinePayment/SubmitPaymentOrder')
  },
} satisfies Feature
