import { renderSVG } from 'uqr'
import { hasPaid } from '../../../shared/customer'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import { inWorld, type DemoOrder, type World } from '../../world'
import { recordOf } from './order'

interface Account {
  items: { feePurpose: string; itemRemark: string | null; amount: number; paid: boolean }[]
  contracts: number
  /** When the customer was shown the code for the contract, and the payment code for the next unpaid item. */
  shown: { contract?: string; collection?: string }
}

const accounts = inWorld(() => new Map<string, Account>())

const certificateCost = 35

/** The order's price in its parts; the fee of the contract comes first. */
function accountOf(world: World, order: DemoOrder): Account {
  const { orderInfo, payInfo } = recordOf(order)
  const paid = !!orderInfo.customerPayStatus
  const items = [
    { feePurpose: '代办服务费', itemRemark: null, amount: (payInfo.price ?? 0) - certificateCost, paid },
    { feePurpose: '工本费', itemRemark: '登记证书工本费，凭票据实收取', amount: certificateCost, paid },
  ]
  if (!accounts(world).has(order.id)) accounts(world).set(order.id, { items, contracts: 0, shown: {} })
  return accounts(world).get(order.id)!
}

function book(order: DemoOrder, { items }: Account, item: Account['items'][number]) {
  item.paid = true
  if (items.every(({ paid }) => paid))
    Object.assign(recordOf(order).orderInfo, { customerPayStatus: 1, collectionStatus: 2 })
}

const codeOf = (world: World, path: string) =>
  `data:image/svg+xml,${encodeURIComponent(renderSVG(`https://pay.example/${world.name}/${path}`, { border: 2 }))}`

const isSigned = (order: DemoOrder) => [1, 3].includes(recordOf(order).orderInfo.signUpStatus ?? 0)

export default {
  controller(on) {
    on.post(
      'CarAgentOrder/CreateSignContract',
      { workOrderId: 'text', userName: 'text', userTel: 'text', needInvoice: 'flag' },
      ({ world, given }) => {
        const order = orderOf(world, given.workOrderId)
        if (![6, 12].includes(order.status)) throw new Refusal('工单状态已变更，请刷新后重试')
        if (isSigned(order)) throw new Refusal('该工单已签约')
        const account = accountOf(world, order)
        const [fee] = account.items
        account.shown.contract = world.now
        recordOf(order).orderInfo.signUpStatus = fee.paid ? 1 : 2
        const qrOssUrl = codeOf(world, `${order.id}/contract-${++account.contracts}`)
        return { qrOssUrl, payAblePrice: fee.amount, payStatus: Number(fee.paid) }
      },
    )
    on.get('CarAgentOrder/GetSignDetail', { workOrderId: 'text' }, ({ world, given }) => {
      const order = orderOf(world, given.workOrderId)
      const account = accountOf(world, order)
      if (hasPaid(world.now, account.shown.contract)) {
        recordOf(order).orderInfo.signUpStatus = 1
        book(order, account, account.items[0])
      }
      return { payStatus: Number(isSigned(order)) }
    })

    on.get('CarAgentOrder/GetCollectMoneyList', { id: 'text' }, ({ world, given }) => {
      const order = orderOf(world, given.id)
      const account = accountOf(world, order)
      const next = account.items.find(({ paid }) => !paid)
      if (next && hasPaid(world.now, account.shown.collection)) {
        book(order, account, next)
        account.shown.collection = undefined
      }
      account.shown.collection ??= world.now
      return account.items.map(({ feePurpose, itemRemark, amount, paid }, place) => ({
        feePurpose,
        itemRemark,
        payItemStatus: Number(paid),
        payAblePrice: amount,
        price: paid ? amount : null,
        paymentAddress: paid ? null : codeOf(world, `${order.id}/${place}`),
      }))
    })
  },
} satisfies Feature
