import type { Controller } from '../api'
import { attachmentRules } from '../seeds/attachmentRules'

export const configuration: Controller = (on) => {
  on.post(
    'Configuration/GetRuleByResource',
    { CustomerId: 'text?', CustStoreId: 'text?', OrderType: 'text', Provider: 'any?', NodeCode: 'text' },
    ({ given }) => attachmentRules(given.OrderType),
  )
}
