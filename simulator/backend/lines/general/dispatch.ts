import type { GeneralOrder } from '../../../../src/api/general/orders'
import { institutions } from '../../data/institutions'
import { staff } from '../../data/staff'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import { generalOrder, popup } from './order'

export default {
  controller(on) {
    on.post(
      'GeneralOrderForm/ReassignmentInstitutional',
      { workOrderId: 'text', institutionCode: 'text' },
      ({ world, given }) => {
        const order = orderOf(world, given.workOrderId)
        const record = order.record as GeneralOrder
        const next = institutions.find(({ code }) => code === given.institutionCode)
        if (!next) throw new Refusal('机构不存在')
        if (next.code === record.institutionCode) throw new Refusal('不能转派给原机构')
        if (order.status !== 3 && order.status !== 4) throw new Refusal('工单状态已变更，请刷新后重试')
        Object.assign(order, { status: 3, actors: [] })
        Object.assign(record, { institutionCode: next.code, institutionName: next.name })
        Object.assign(record, { teamCode: next.teamCode, teamName: null, operatingInfo: null })
      },
    )

    on.get('Common/GetWorkflowCodeByOrderType', { orderType: 'text' }, ({ given }) =>
      given.orderType.startsWith('93') ? { code: 'General001' } : null,
    )
    on.get('Common/FindUserList', { strName: 'text', sourcesType: 'text' }, ({ given }) =>
      staff
        .filter(({ name, left }) => !left && name.includes(given.strName))
        .map((member) => ({ ...member, departName: member.userWorkStatusName && '华东服务部' })),
    )
    on.post(
      'WorkflowRuntime/AssignActor',
      {
        targetEntityId: 'text',
        workflowItemCode: 'text',
        orignActorId: 'text',
        reason: 'text',
        agentUserId: 'text',
        agentName: 'text',
        agentLoginName: 'text',
      },
      ({ world, given }) => {
        const { actors, record } = orderOf(world, given.targetEntityId)
        const place = actors.findIndex(({ id }) => id === given.orignActorId)
        if (place < 0) return false
        const { agentUserId: userId, agentName: fullName, agentLoginName: loginName } = given
        actors[place] = { id: `actor-${userId}`, userId, fullName, loginName }
        Object.assign(record, { operatingInfo: { operId: userId, operCode: loginName, operName: fullName } })
        return true
      },
    )
  },
  orders: (world) => [
    generalOrder(world, {
      id: 'G-32',
      line: 'general',
      orderType: '9302',
      orderTypeName: '新车交付协助',
      status: 3,
      due: 2,
      contact: ['沈先生', '13905713348'],
      place: ['浙江省', '杭州市', '西湖区', '古墩路829号天亿汽车展厅'],
      subjects: [{ id: 'G-32-S1', subjectName: '交车讲解' }],
    }),
  ],
  buttons(order) {
    if (order.orderType === '9201') return []
    return [
      ...([3, 4].includes(order.status) ? [popup(order, '转派机构', 'reassignMechanism', '')] : []),
      ...([4, 6].includes(order.status) && order.actors.length
        ? [popup(order, '指派', 'designate', '')]
        : []),
    ]
  },
} satisfies Feature
