import type { Controller } from '../api'
import { onFee, onSave, readRecord } from '../record'

export const dismantleOrder: Controller = (on) => {
  on.get('DismantleOrder/GetOrderInfo', { orderId: 'text' }, (call) => readRecord(call, call.given.orderId))
  onSave(on, 'DismantleOrder/RecordOrder')
  onFee(on, 'DismantleOrder/AddFeeInfo')
}
