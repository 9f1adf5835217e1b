import type { Controller } from '../api'
import { orderOf } from '../workflow'
import { onAccept } from './generalOrderForm'

export const chargerOrder: Controller = (on) => {
  // Lists know the status as a number or as its text.
  on.post(
    'Order/CheckCanAccept2',
    { workOrderId: 'text', workStatus: 'any' },
    ({ world, given }) => String(orderOf(world, given.workOrderId).status) === String(given.workStatus),
  )
  onAccept(on, 'ChargerOrder/DistributeOrder', { currentNodeCode: 'text' })
}
