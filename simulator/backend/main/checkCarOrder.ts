import type { Controller } from '../api'
import { onSave, readRecord } from '../record'

export const checkCarOrder: Controller = (on) => {
  on.get('CheckCarOrder/GetOrderCheckDetail', { orderId: 'text' }, (call) =>
    readRecord(call, call.given.orderId),
  )
  onSave(on, 'CheckCarOrder/SaveCheckOrder')
}
