import type { SignIn } from '../../../../src/api/general/travel'
import type { OperatingInfo, OrderRecord } from '../../../../src/api/install/orderRecord'
import { frequent } from '../../common/order'
import { noteSign } from '../../common/userTrack'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import { addressOf } from '../../data/destination'
import { onSave, readRecord } from './record'

export default {
  controller(on) {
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

    on.get('Order/UpdateServiceProvider', { workOrderId: 'text', provider: 'number' }, ({ world, given }) => {
      const record = orderOf(world, given.workOrderId).record as OrderRecord
      record.workServiceInfo = { ...record.workServiceInfo, privoder: given.provider }
    })

    // The arrival screen requests install orders, too, from the endpoint for general orders.
    on.own.get('GeneralOrderForm/GetOrderInfoById', { workOrderId: 'text' }, ({ world, given }) => {
      const order = orderOf(world, given.workOrderId)
      return { id: order.id, workStatus: order.status, ...addressOf(order) }
    })
    on.post(
      'Order/VeSignIn',
      { workOrderId: 'text', signLng: 'any', signLat: 'any', appointment: 'record?' },
      ({ world, given, body }) => {
        const { signType, exSignCause } = body as SignIn
        if (signType === 2 && !exSignCause) throw new Refusal('异常签到原因不能为空')
        const record = orderOf(world, given.workOrderId).record as OrderRecord
        Object.assign(record.workOrderInfo, given.appointment)
        record.signType = 2
        noteSign(world, body as SignIn)
      },
    )
  },
} satisfies Feature
