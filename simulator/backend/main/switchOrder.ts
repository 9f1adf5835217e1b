import type { Controller } from '../api'
import { onFee, onSave, readRecord } from '../record'

export const switchOrder: Controller = (on) => {
  on.get('SwitchOrder/GetOrderInfo', { orderId: 'text' }, (call) => readRecord(call, call.given.orderId))
  onSave(on, 'SwitchOrder/RecordOrder', false)
  onSave(on, 'SwitchOrder/CompleteOrder', true)
  onFee(on, 'SwitchOrder/AddFeeInfo')
}
