import type { Feature } from '../../feature'
import { onSave, readRecord } from './record'

export default {
  controller(on) {
    on.get('CheckCarOrder/GetOrderCheckDetail', { orderId: 'text' }, (call) =>
      readRecord(call, call.given.orderId),
    )
    onSave(on, 'CheckCarOrder/SaveCheckOrder')
  },
} satisfies Feature
