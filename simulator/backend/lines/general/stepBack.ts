import type { Call } from '../../api'
import { forgetSigns } from '../../common/userTrack'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { actorOf, orderOf } from '../../workflow'
import type { DemoOrder } from '../../world'
import { generalOrder, popup } from './order'
import { forgetTrip, tripOf } from './travel'

const fields = { workOrderId: 'text', orderType: 'text?', appCode: 'text?', remark: 'text' } as const

function note({ world, person }: Call, order: DemoOrder, message: string, remark: string) {
  const { displayName: fullName } = person
  order.activities.push({ stepType: '', status: 'DECLINED', message, remark, createdAt: world.now, fullName })
}

/** The workflow has passed the acceptance, and the order's status has not. */
const lagsBehind = ({ status, activities }: DemoOrder) =>
  status === 4 && activities.at(-1)?.stepType === 'Accept'

export default {
  controller(on) {
    on.post('GeneralOrderForm/CancelOrder', fields, (call) => {
      const { workOrderId, appCode, remark } = call.given
      const order = orderOf(call.world, workOrderId)
      // A request without the order's number cancels only the trip.
      if (!appCode && tripOf(order) !== 'underWay') throw new Refusal('没有可取消的行程')
      if ([3, 4, 7, 9, 10].includes(order.status)) throw new Refusal('工单状态已变更，请刷新后重试')
      forgetTrip(order)
      forgetSigns(call.world, order.id)
      note(call, order, appCode ? '取消接单' : '行程取消', remark)
      if (!appCode) return
      Object.assign(order, { status: 4, actors: [] })
      Object.assign(order.record, { operatingInfo: null })
    })

    on.post('GeneralOrderForm/CancelToPreStep', fields, (call) => {
      const order = orderOf(call.world, call.given.workOrderId)
      // Back from the audit to the audited step: a result, a survey, an installation or an after-sale service.
      const status = ({ 7: 6, 25: 24, 31: 32, 11: 12 } as Record<number, number>)[order.status]
      if (!status) throw new Refusal('当前步骤不允许撤回')
      note(call, order, '撤回', call.given.remark)
      Object.assign(order, { status, actors: [actorOf(call.person)] })
    })

    on.get('Interactive/SyncOrderStatusById', { id: 'text' }, ({ world, given }) => {
      const order = orderOf(world, given.id)
      if (lagsBehind(order))
        Object.assign(order, { status: 6, actors: order.activities.at(-1)?.actors ?? [] })
    })
  },
  orders: (world) => [
    generalOrder(world, {
      id: 'G-21',
      line: 'general',
      orderType: '9302',
      orderTypeName: '新车交付协助',
      status: 4,
      due: 1,
      contact: ['郑先生', '13675820913'],
      place: ['浙江省', '杭州市', '滨江区', '江陵路1760号滨江汽车城'],
      subjects: [{ id: 'G-21-S1', subjectName: '车辆外观与随车物品核对' }],
      done: [['Accept', '接单完成', 0, '08:20']],
    }),
  ],
  buttons(order) {
    if (order.orderType === '9201') return []
    return [
      ...(order.status === 6 && !tripOf(order) ? [popup(order, '取消接单', 'cancelOrder', '')] : []),
      ...(order.status === 7 ? [popup(order, '撤回', 'withdrawOperation', '')] : []),
      ...(lagsBehind(order) ? [popup(order, '流程状态同步', 'syncOrderStatus', '')] : []),
    ]
  },
} satisfies Feature
