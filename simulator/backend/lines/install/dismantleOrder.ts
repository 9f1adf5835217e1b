import type { Feature } from '../../feature'
import { onFee, onSave, readRecord } from './record'

export default {
  controller(on) {
    on.get('DismantleOrder/GetOrderInfo', { orderId: 'text' }, (call) => readRecord(call, call.given.orderId))
    onSave(on, 'DismantleOrder/RecordOrder')
    onFee(on, 'DismantleOrder/AddFeeInfo')
  },
} satisfies Feature
