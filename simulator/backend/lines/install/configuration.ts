import type { Feature } from '../../feature'
import { attachmentRules } from './attachmentRules'
import { orderOf } from '../../workflow'

export default {
  controller(on) {
    on.post(
      'Configuration/GetRuleByResource',
      { CustomerId: 'text?', CustStoreId: 'text?', OrderType: 'text', Provider: 'any?', NodeCode: 'text' },
      ({ given }) => attachmentRules(given.OrderType),
    )
    // A visit may be put off by two weeks.
    on.get('Configuration/GetAppointTimeRule', { workOrderId: 'text' }, ({ given, world }) => {
      orderOf(world, given.workOrderId)
      return 14 * 24
    })
  },
} satisfies Feature
