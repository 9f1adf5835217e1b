import type { Feature } from '../../feature'
import { onFee, onSave, readRecord } from './record'

export default {
  controller(on) {
    on.get('SwitchOrder/GetOrderInfo', { orderId: 'text' }, (call) => readRecord(call, call.given.orderId))
    onSave(on, 'SwitchOrder/RecordOrder', false)
    onSave(on, 'SwitchOrder/CompleteOrder', true)
    onFee(on, 'SwitchOrder/AddFeeInfo')
  },
} satisfies Feature
