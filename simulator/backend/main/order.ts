import type { OperatingInfo, OrderRecord } from '../../../src/api/install/orderRecord'
import { people } from '../../shared/people'
import type { Controller } from '../api'
import { onSave, readRecord } from '../record'
import { Refusal } from '../refusal'
import { staff } from '../seeds/staff'
import { decide, orderOf } from '../workflow'
import { inWorld } from '../world'

/** Whom each person has given work to, the latest first. */
const frequent = inWorld(() => new Map([[people.fay!.userId, ['U5', 'U22', 'U21']]]))

export const order: Controller = (on) => {
  on.get('Order/GetOrderById', { id: 'text' }, (call) => readRecord(call, call.given.id))
  onSave(on, 'order/RecordOrder')

  on.post(
    'Order/DistributeOrder',
    { workOrderInfo: 'record', workCarInfo: 'record', workServiceInfo: 'record', operatingInfo: 'record' },
    ({ world, person, given }) => {
      const order = orderOf(world, given.workOrderInfo.id)
      const { OperId, OperCode, OperName } = given.operatingInfo as OperatingInfo
      if (!OperId || !OperCode || !OperName) throw new Refusal('请选择接单人员')
      if (order.status !== 3 && order.status !== 5) throw new Refusal('工单状态已变更，请刷新后重试')
      const { workOrderInfo, workCarInfo, workServiceInfo, operatingInfo } = given
      Object.assign(order.record, { workOrderInfo, workCarInfo, workServiceInfo, operatingInfo })
      order.picked = { id: `actor-${OperId}`, userId: OperId, fullName: OperName, loginName: OperCode }
      const known = frequent(world).get(person.userId) ?? []
      if (OperId !== person.userId) frequent(world).set(person.userId, [...new Set([OperId, ...known])])
    },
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
      .flatMap((id) => staff.filter((member) => member.id === id))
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

  on.get('Order/UpdateServiceProvider', { workOrderId: 'text', provider: 'number' }, ({ world, given }) => {
    const record = orderOf(world, given.workOrderId).record as OrderRecord
    record.workServiceInfo = { ...record.workServiceInfo, privoder: given.provider }
  })
  on.post('Order/VeSignIn', { workOrderId: 'text', signLng: 'any', signLat: 'any' }, ({ world, given }) => {
    const record = orderOf(world, given.workOrderId).record as OrderRecord
    record.signType = 2
  })
  on.get('Order/PlateColors', {}, () =>
    ['蓝色', '黄色', '白色', '黑色', '渐变绿色'].map((name, code) => ({ code: String(code), name })),
  )
}
