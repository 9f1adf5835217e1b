import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { activitiesOf, decide, orderOf } from '../../workflow'
import { recordOf } from './order'

const byOrder = { workOrderId: 'text' } as const

export default {
  controller(on) {
    on.get('CarAgentOrder/GetVhsOrderDetail', byOrder, ({ world, given }) => ({
      ...recordOf(orderOf(world, given.workOrderId)),
      staffCheck: undefined,
    }))
    on.get('CarAgentOrder/GetCarAgentLog', byOrder, ({ world, given }) =>
      activitiesOf(world, orderOf(world, given.workOrderId)),
    )
    on.get(
      'CarAgentOrder/GetCwAppointInfoById',
      byOrder,
      ({ world, given }) => orderOf(world, given.workOrderId).feedback ?? [],
    )
    on.get(
      'CarAgentOrder/GetStaffCheckBasicInfo',
      { id: 'text' },
      ({ world, given }) => recordOf(orderOf(world, given.id)).staffCheck,
    )

    // 张三 and 赵六 are not allowed to take orders for commercial vehicles.
    on.get('CarAgentOrder/CheckCommercialVehicle', { ...byOrder, userId: 'text?' }, ({ world, given }) => {
      const { isCommercialVehicle } = recordOf(orderOf(world, given.workOrderId)).orderInfo
      if (isCommercialVehicle === 1 && ['U1', 'U21'].includes(given.userId ?? ''))
        throw new Refusal('该人员没有商用车办理资质，不能接单')
      return { data: isCommercialVehicle === 1 ? ['LA9940C35M0DHC218'] : null }
    })
    on.get('CarAgentOrder/SeekETCOrderId', byOrder, ({ world, given }) => ({
      data: world.orders.get(`${given.workOrderId}-ETC`)?.id ?? null,
    }))
    on.post(
      'CarAgentOrder/WithdrawRecord',
      { targetEntityId: 'text', workflowItemCode: 'text', remark: 'text' },
      ({ world, person, given }) => {
        const order = orderOf(world, given.targetEntityId)
        decide(world, order, person, ({ code }) => code === 'BACK', given.remark)
        recordOf(order).orderInfo.completeTime = null
      },
    )

    on.post('CarAgentOrder/ExpressManagement', { ...byOrder, receiveType: 'number' }, ({ world, given }) => {
      const documents = recordOf(orderOf(world, given.workOrderId)).fileReceiveReturnInfo
      const parcel = given.receiveType === 1 ? documents.actualReceiveDetail : documents.actualReturnDetail
      const station = (days: number, time: string, content: string) => ({
        time: world.day(days, time).replace('T', ' '),
        content,
      })
      const data = [
        station(-2, '11:42', '快件已签收，如有疑问请致电网点 0755-86001234'),
        station(-2, '08:15', '派件员 孙师傅 13912345678 正在派送'),
        station(-3, '18:30', '快件已在深圳宝安营业点揽收'),
      ]
      return { resultData: parcel?.expressNumber ? { data } : null }
    })
  },
} satisfies Feature
