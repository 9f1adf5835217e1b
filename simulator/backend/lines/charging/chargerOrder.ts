import { people } from '../../../shared/people'
import type { Feature } from '../../feature'
import { orderOf } from '../../workflow'
import { onAccept } from '../general/generalOrderForm'
import { chargerRecord } from './record'

const crew = [people.dora, people.kim]

export default {
  controller(on) {
    onAccept(on, 'ChargerOrder/DistributeOrder', { currentNodeCode: 'text' })

    on.get('ChargerOrder/GetOrderInfoById', { orderId: 'text' }, ({ world, given }) =>
      chargerRecord(orderOf(world, given.orderId)),
    )
    on.when(({ given }) => given.key === 'ChpAfterSaleMaterialCustomerId').get(
      'ApolloCommon/GetApolloValue',
      { nameSpace: 'text', key: 'text' },
      () => ({ data: 'C1,C7' }),
    )
    for (const { userId, displayName, phone } of crew)
      on.when(({ given }) => given.userId === userId).get('User/GetUserInfoByUserId', {}, () => ({
        userName: displayName,
        userTel: phone,
      }))
  },
} satisfies Feature
