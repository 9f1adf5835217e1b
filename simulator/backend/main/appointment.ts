import type { Controller } from '../api'
import { orderOf } from '../workflow'

export const appointment: Controller = (on) => {
  on.get('Appointment/GetWorkorderinfoById', { id: 'text' }, ({ given, world }) => ({
    closeStatusName: orderOf(world, given.id).status === 10 ? '已关闭' : '',
  }))
  on.get(
    'Appointment/GetApppointmentListById',
    { id: 'text' },
    ({ given, world }) => orderOf(world, given.id).feedback ?? [],
  )
}
