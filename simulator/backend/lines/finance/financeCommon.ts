import { unitProperties } from '../../../shared/unitProperties'
import type { Feature } from '../../feature'
import { activitiesOf, orderOf } from '../../workflow'
import { recordOf } from './order'

export default {
  controller(on) {
    on.get('FinanceCommon/GetOrderById', { id: 'text' }, ({ world, given }) =>
      recordOf(orderOf(world, given.id)),
    )
    on.get(
      'FinanceCommon/GetWorkflowActivities',
      { targetEntityId: 'text', workflowItemCode: 'text' },
      ({ world, given }) => activitiesOf(world, orderOf(world, given.targetEntityId)),
    )
    on.get('FinanceCommon/CheckAccommodationPass', { workOrderId: 'text' }, ({ world, given }) => {
      const { feeModule } = recordOf(orderOf(world, given.workOrderId))
      return !!feeModule?.feedetailList?.some((fee) => fee.priceTypeCode === 'Accommodation' && fee.feeValue)
    })
  },
  dictionary: { UnitProperties: unitProperties },
} satisfies Feature
