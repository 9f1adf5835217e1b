import type { Controller } from '../api'
import { operationForms } from '../seeds/forms'

export const generalOrderForm: Controller = (on) => {
  on.get(
    'GeneralOrderForm/GetFormCode',
    { orderType: 'text?', operationCode: 'text?', subjectCode: 'text?' },
    ({ given }) => {
      const found = operationForms.find(
        ({ operation, orderType }) =>
          operation === given.operationCode && (orderType ?? given.orderType) === given.orderType,
      )
      return found && { formCode: found.formCode, labelCode: found.labelCode }
    },
  )
}
