import type { Controller } from '../api'
import { onFee, onSave, readRecord } from '../record'

export const multipleOrder: Controller = (on) => {
  on.get('MultipleOrder/GetMultipleOrderById', { id: 'text' }, (call) => readRecord(call, call.given.id))
  onSave(on, 'MultipleOrder/RecordNonSelfOrder')
  onSave(on, 'MultipleOrder/RecordMultipleOrder')
  onFee(on, 'MultipleOrder/AddFeeInfo')
  on.get('MultipleOrder/VerifyQIRejectCanCorrect', { workOrderId: 'text' }, () => ({ data: true }))
}
