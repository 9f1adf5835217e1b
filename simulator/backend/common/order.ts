import { people } from '../../shared/people'
import type { Feature } from '../feature'
import { staff, visitors } from '../data/staff'
import { decide, orderOf } from '../workflow'
import { inWorld } from '../world'

/** Whom each person has given work to, the latest first. */
export const frequent = inWorld(
  () =>
    new Map([
      [people.fay!.userId, ['U5', 'U22', 'U21']],
      [people.jon!.userId, ['U5', 'U22', 'U1', 'U23', 'U2', 'U6']],
    ]),
)

export default {
  controller(on) {
    // Some callers send the status as a number, others as text.
    for (const action of ['CheckCanAccept', 'CheckCanAccept2'])
      on.post(
        `Order/${action}`,
        { workOrderId: 'text', workStatus: 'any' },
        ({ world, given }) => String(orderOf(world, given.workOrderId).status) === String(given.workStatus),
      )

    on.post(
      'Order/WorkflowAuditByCheck',
      {
        targetEntityId: 'text',
        workflowItemCode: 'text',
        auditStatus: 'number',
        workStatus: 'number',
        remark: 'text',
      },
      ({ world, person, given }) => {
        const order = orderOf(world, given.targetEntityId)
        if (order.status !== given.workStatus) return 1
        decide(world, order, person, ({ accepted }) => accepted === (given.auditStatus === 1), given.remark)
        return 0
      },
    )

    on.get('Order/GetCloseMsgInfo', { id: 'text' }, ({ world, given }) => ({
      closedAt: orderOf(world, given.id).activities.at(-1)?.createdAt,
      closePersonName: '周建国',
      closeReasonName: '客户取消贷款，',
      remark: '车辆已出售，不再需要安装',
    }))

    on.post('Order/GetBusinessPerson', { orderType: 'text?', areaCode: 'text?' }, () =>
      staff.filter(({ left }) => !left).map(({ left: _, ...member }) => member),
    )
    on.post('Order/GetCommonUsers', { mainUserId: 'text', filterUserIds: 'list' }, ({ world, given }) =>
      (frequent(world).get(given.mainUserId) ?? [])
        .filter((id) => given.filterUserIds.includes(id))
        .flatMap((id) => [...staff, ...visitors].filter((member) => member.id === id))
        .map(({ id, name, loginName, userWorkStatusName }) => ({
          assignId: id,
          assignName: name,
          assignCode: loginName,
          userWorkStatusName,
        })),
    )
    on.get('Order/ClearCommonUsers', { userId: 'text' }, ({ world, given }) => {
      frequent(world).delete(given.userId)
      return true
    })

    on.get('Order/PlateColors', {}, () =>
      ['蓝色', '黄色', '白色', '黑色', '渐变绿色'].map((name, code) => ({ code: String(code), name })),
    )
  },
} satisfies Feature
