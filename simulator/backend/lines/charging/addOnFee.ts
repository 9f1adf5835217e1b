import { hasPaid } from '../../../shared/customer'
import { people } from '../../../shared/people'
import { customers } from '../../data/customers'
import { envelope } from '../../envelope'
import type { Feature } from '../../feature'
import { settings } from '../../settings'
import { orderOf } from '../../workflow'
import { inWorld, type DemoOrder, type World } from '../../world'
import { addOnOf, keptOf } from './record'

/** When the car owner was last shown a payment code, by order id. */
const shown = inWorld(() => new Map<string, string>())

export function isPaid(world: World, order: DemoOrder) {
  const item = addOnOf(keptOf(order).parts)
  if (item && hasPaid(world.now, shown(world).get(order.id))) item.payItemStatus = 1
  return item?.payItemStatus === 1
}

const units = customers.flatMap(({ stores }) => stores.flatMap((store) => store.units))

export default {
  dictionary: {
    OfflineTransferPrompt: [{ code: 'TransferPrompt', name: '请车主转账至公司对公账户，并上传转账凭证' }],
  },
  controller(on) {
    on.get('ChargerOrder/GetAdditionalFeePayeeByUserName', { userName: 'text' }, ({ given }) => ({
      additionalFeePayee:
        given.userName === people.dora.userName ? `${settings.QNINFOS_BRANDNAME}收款` : '服务商收款',
    }))
    on.at('customer').get(
      'ZupInterFace/GetSettleIdBySettleName',
      { name: 'text', type: 'text' },
      ({ given }) => {
        const unit = units.find(({ CustSettleName }) => `${CustSettleName}（增费）` === given.name)
        return envelope(unit && `${unit.CustSettleId}F`)
      },
    )
    on.at('mall').post(
      'OutInterface/PayOrder',
      {
        documentOnly: 'text',
        customerId: 'text',
        custStoreId: 'text',
        custSettleId: 'text',
        pirce: 'number',
        businessModel: 'number',
        balanceType: 'number',
      },
      ({ world, given: { documentOnly, pirce } }) => {
        const order = orderOf(world, documentOnly)
        if (isPaid(world, order)) return envelope({ PayUrl: null, PaymentStatus: 1 })
        if (pirce > 50_000) return { ...envelope(null, '超出单笔支付限额'), Messages: ['超出单笔支付限额'] }
        shown(world).set(order.id, world.now)
        return envelope({
          PayUrl: `https://pay.example.com/piles/${order.id}?amount=${pirce}`,
          PaymentStatus: 0,
        })
      },
    )
    on.get('ChargerOrder/CheckPayment', { workOrderId: 'text' }, ({ world, given }) =>
      isPaid(world, orderOf(world, given.workOrderId)),
    )
  },
} satisfies Feature
