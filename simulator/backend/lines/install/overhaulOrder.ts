import type { Feature } from '../../feature'
import { onFee, onSave, readRecord } from './record'
import { orderOf } from '../../workflow'

export default {
  controller(on) {
    on.get('OverhaulOrder/GetOrderInfo', { orderId: 'text' }, (call) => readRecord(call, call.given.orderId))
    onSave(on, 'OverhaulOrder/SaveRecordByChange', false)
    onSave(on, 'OverhaulOrder/SubmitOverhaul', true)
    onFee(on, 'OverhaulOrder/AddFeeInfo')
    on.get(
      'OverhaulOrder/CheckOverhaulIsLock',
      { id: 'text' },
      ({ world, given }) => orderOf(world, given.id).status === 6,
    )
  },
} satisfies Feature
