import type { Controller } from '../api'
import { onFee, onSave, readRecord } from '../record'
import { orderOf } from '../workflow'

export const overhaulOrder: Controller = (on) => {
  on.get('OverhaulOrder/GetOrderInfo', { orderId: 'text' }, (call) => readRecord(call, call.given.orderId))
  onSave(on, 'OverhaulOrder/SaveRecordByChange', false)
  onSave(on, 'OverhaulOrder/SubmitOverhaul', true)
  onFee(on, 'OverhaulOrder/AddFeeInfo')
  on.get(
    'OverhaulOrder/CheckOverhaulIsLock',
    { id: 'text' },
    ({ world, given }) => orderOf(world, given.id).status === 6,
  )
}
