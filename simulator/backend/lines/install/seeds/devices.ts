import { people } from '../../../../shared/people'
import type { Feature } from '../../../feature'
import { actorOf } from '../../../workflow'
import type { World } from '../../../world'
import { device, deviceGoods, installOrder, simCard } from './order'

type Changes = NonNullable<Parameters<typeof installOrder>[3]>

/** An order at whose car the fitter has arrived. */
const onSite = (world: World, id: string, appCode: string, changes: Changes) =>
  installOrder(
    id,
    id.slice(0, 4),
    6,
    {
      workServiceInfo: { serviceCode: people.anna.userName, serviceName: people.anna.displayName },
      workFeeInfo: { payType: 3, payTypeName: '现场收款', payStatus: 0, price: 0, payAblePrice: 120 },
      signType: 2,
      ...changes,
      workOrderInfo: {
        ...{ appCode, installTime: world.day(0, '11:00'), createdAt: world.day(-1, '09:40') },
        ...{ warehouseId: null, warehouseName: null },
      },
    },
    { actors: [actorOf(people.anna)] },
  )

export default {
  orders: (world) => [
    onSite(world, '0101-site', 'AZ20261226000204', {
      workFeeInfo: { payType: 1, payTypeName: '客户自付', payStatus: 0, price: 0, payAblePrice: 260 },
      workGoodsInfo: [deviceGoods('有线定位终端 W200', [device(-1), simCard(-1)])],
    }),
  ],
} satisfies Feature
