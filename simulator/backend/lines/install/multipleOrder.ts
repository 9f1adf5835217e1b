import type { Feature } from '../../feature'
import { onFee, onSave, readRecord } from './record'

export default {
  controller(on) {
    on.get('MultipleOrder/GetMultipleOrderById', { id: 'text' }, (call) => readRecord(call, call.given.id))
    onSave(on, 'MultipleOrder/RecordNonSelfOrder')
    onSave(on, 'MultipleOrder/RecordMultipleOrder')
    onFee(on, 'MultipleOrder/AddFeeInfo')
    on.get('MultipleOrder/VerifyQIRejectCanCorrect', { workOrderId: 'text' }, () => ({ data: true }))
  },
} satisfies Feature
