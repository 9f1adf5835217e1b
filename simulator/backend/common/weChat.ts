import type { FeeItem } from '../../../src/api/install/feeItems'
import { hasPaid } from '../../shared/customer'
import type { Feature } from '../feature'
import { Refusal } from '../refusal'
import { orderOf } from '../workflow'
import { inWorld, type World } from '../world'

interface DemoItem extends FeeItem {
  /** When the customer was shown the code to pay by. */
  asked?: string
}

const item = (id: string, platformType: number, payAblePrice: number, saleName: string): DemoItem => ({
  id,
  platformType,
  payAblePrice,
  payItemStatus: 0,
  outTradeNo: `${id}-1`,
  transactionId: null,
  workFeeDetail: [{ saleName, goodsPrice: payAblePrice }],
})

const itemsOf = inWorld(() => new Map<string, DemoItem[]>())

function feeItems(world: World, orderId: string): DemoItem[] {
  const known = itemsOf(world).get(orderId)
  if (known) return known
  const items = [
    { ...item(`${orderId}-F1`, 1, 120, '上门安装服务'), payItemStatus: 1 },
    item(`${orderId}-F2`, 0, 19.9, '流量服务一年'),
    item(`${orderId}-F3`, 2, 5, '加急配送'),
  ]
  itemsOf(world).set(orderId, items)
  return items
}

function find(world: World, fits: (item: DemoItem) => boolean): DemoItem {
  const found = [...itemsOf(world).values()].flat().find(fits)
  if (!found) throw new Refusal('费用项不存在', 404)
  return found
}

function isPaid(world: World, item: DemoItem) {
  if (hasPaid(world.now, item.asked)) item.payItemStatus = 1
  return item.payItemStatus === 1
}

export default {
  controller(on) {
    on.get('Order/GetFeeInfoByPay', { workOrderId: 'text' }, ({ world, given }) => ({
      workFeeItems: feeItems(world, orderOf(world, given.workOrderId).id),
    }))
    on.get(
      'WeChat/GetPayOrderInfo',
      { outTradeNo: 'text', transactionId: 'text?', payPlatform: 'text' },
      ({ world, given }) => {
        const item = find(world, ({ outTradeNo }) => outTradeNo === given.outTradeNo)
        if (!isPaid(world, item)) throw new Refusal('订单未支付')
        return { trade_state: 'SUCCESS' }
      },
    )
    on.get('Order/ResetOutTradeNo', { workFeeItemId: 'text' }, ({ world, given }) => {
      const item = find(world, ({ id }) => id === given.workFeeItemId)
      if (isPaid(world, item)) return 'PaySuccessful'
      const [, attempt] = /(\d+)$/.exec(item.outTradeNo ?? '') ?? []
      item.outTradeNo = `${item.id}-${Number(attempt) + 1}`
      return item
    })
    on.post(
      'WeChat/GetPayCodeUrl',
      {
        OutTradeNo: 'text',
        Body: 'text?',
        Attach: 'text',
        ProductId: 'text',
        GoodsTag: 'text',
        TotalFee: 'number',
        PayPlatform: 'number',
      },
      ({ world, given }) => {
        const item = find(world, ({ outTradeNo }) => outTradeNo === given.OutTradeNo)
        if (!Number.isInteger(given.TotalFee)) throw new Refusal('金额须为整数分')
        item.asked = world.now
        return { url: `https://pay.example/${world.name}/${given.OutTradeNo}` }
      },
    )
  },
} satisfies Feature
