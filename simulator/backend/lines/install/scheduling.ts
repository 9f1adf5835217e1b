import { people } from '../../../shared/people'
import type { Feature } from '../../feature'
import { orderOf } from '../../workflow'

/** Who gets the orders of a store, and what is told to whom. */
export default {
  controller(on) {
    on.post(
      'SchedpolicyWorking/GetUsersBySchedpolicyh',
      {
        customerId: 'text',
        custStoreId: 'text',
        workOrderType: 'text',
        providerType: 'number',
        cityCode: 'text',
      },
      ({ given }) => {
        // The first store of the list has no team of its own.
        if (given.providerType === 1 && given.custStoreId === 'S1') return []
        const { userId, displayName, userName } = given.providerType === 1 ? people.emil : people.anna
        return [{ userCenterId: userId, userName: displayName, userLoginName: userName }]
      },
    )
    on.post('Operator/AddOperator', { Operatings: 'list', Retain: 'flag?' }, () => null)
    on.get('Message/PushWXMsgByOrderId', { id: 'text' }, ({ world, given }) => void orderOf(world, given.id))
  },
} satisfies Feature
