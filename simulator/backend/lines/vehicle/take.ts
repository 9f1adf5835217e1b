import type { Operating, VhsFileInfo } from '../../../../src/api/vehicle/take'
import { staff } from '../../data/staff'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { decide, orderOf, runtimeItem, workflowOf } from '../../workflow'
import type { Actor, DemoOrder } from '../../world'
import { recordOf, vehicleOrder, type Demo } from './order'

const nobody = Object.fromEntries(
  ['Name', 'Tel', 'ProCode', 'ProName', 'CityCode', 'CityName', 'AreaCode', 'AreaName', 'Address'].map(
    (field) => [`return${field}`, null],
  ),
)
const shenzhen = { provinceCode: '440000', provinceName: '广东省', cityCode: '440300', cityName: '深圳市' }

/** Two orders that belong together, so that one person should do both. */
const partners: Record<string, string | undefined> = { 'CW-T1': 'CW-T2', 'CW-T2': 'CW-T1' }

function handoverOf(order: DemoOrder) {
  const { orderInfo, fileReceiveReturnInfo: documents } = recordOf(order)
  const { id, appCode, requireTime, requirements, appointRemark, mortgageInfoJson } = orderInfo
  return {
    orderInfo: { id, appCode, requireTime, requirements, appointRemark, mortgageInfoJson },
    receiveMethod: documents.receiveMethod,
    returnMethod: documents.returnMethod,
    returnInfo: { ...nobody, ...documents.returnInfo },
  }
}

function settle(order: DemoOrder, { orderInfo, receiveMethod, returnMethod, returnInfo }: VhsFileInfo) {
  if (!orderInfo?.requireTime || !receiveMethod || !returnMethod) throw new Refusal('资料交付/归还信息不完整')
  const record = recordOf(order)
  const { requireTime, requirements, appointRemark } = orderInfo
  Object.assign(record.orderInfo, { requireTime, requirements, appointRemark })
  Object.assign(record.fileReceiveReturnInfo, { receiveMethod, returnMethod, returnInfo })
}

function actor(userId?: string | null): Actor {
  const member = staff.find(({ id }) => id === userId)
  if (!member) throw new Refusal('该人员不存在')
  return { id: `actor-${member.id}`, userId: member.id, fullName: member.name, loginName: member.loginName }
}

const demos: Demo[] = [
  {
    id: 'CW-T1',
    status: 3,
    subjects: ['解除车辆抵押'],
    carInfo: { userName: '叶小青', plateNumber: '粤B6P390', vinNumber: 'LFV2A21K8G4017753' },
  },
  {
    id: 'CW-T2',
    status: 3,
    subjects: ['车辆过户'],
    carInfo: { userName: '叶小青', plateNumber: '粤B6P390', vinNumber: 'LFV2A21K8G4017753' },
  },
  {
    id: 'CW-T3',
    status: 4,
    orderInfo: { mortgageInfoJson: '{"PostMortgage":1}' },
    carInfo: { userName: '董立新', plateNumber: '粤B3K847', vinNumber: 'LHGRU1847J2036519' },
  },
  // Accepted, but it is not settled yet how the documents come and go back.
  {
    id: 'CW-T4',
    fileReceiveReturnInfo: { receiveMethod: null, returnMethod: null, returnInfo: null },
    carInfo: { userName: '苏文娟', plateNumber: '粤BD41862', vinNumber: 'LGXC76C41N0128374' },
  },
]

export default {
  orders: (world) => demos.map((demo) => vehicleOrder(world, demo)),

  controller(on) {
    on.get('CarAgentOrder/GetVhsFileInfo', { id: 'text' }, ({ world, given }) =>
      handoverOf(orderOf(world, given.id)),
    )
    on.at('vehicle').get(
      'Settings/getOrderDeliveryReturnSettingsByOrderNo',
      { subOrderNo: 'text' },
      ({ world, given }) => {
        const isKnown = [...world.orders.values()].some(
          (order) => order.line === 'vehicle' && recordOf(order).orderInfo.appCode === given.subOrderNo,
        )
        const qnHeadquarterInfo = {
          linkman: '总部资料室',
          mobile: '0755-86005566',
          ...shenzhen,
          address: '南山区科苑路15号科兴大厦A座12楼',
        }
        return {
          data: isKnown
            ? { deliveryType: '3,2', returnType: '2,3,4', returneeInfo: null, qnHeadquarterInfo }
            : null,
        }
      },
    )

    on.get('VehicleOrder/GetOrderByRelationCode', { workOrderId: 'text' }, ({ world, given }) => {
      const partner = partners[orderOf(world, given.workOrderId).id]
      if (!partner) return { status: 2, appCode: null, vin: null }
      const { orderInfo, carInfo } = recordOf(orderOf(world, partner))
      return { status: 1, appCode: orderInfo.appCode, vin: carInfo.vinNumber }
    })
    on.get('VehicleOrder/GetPostMortgageInfo', { workOrderId: 'text' }, ({ world, given }) => {
      const { orderInfo, carInfo } = recordOf(orderOf(world, given.workOrderId))
      return { relatedAppCode: `${orderInfo.appCode}-JL`, vinNumber: carInfo.vinNumber }
    })

    on.post(
      'CarAgentOrder/CarAgentDistribute',
      {
        type: 'number',
        workOrderId: 'text',
        receiveInfo: 'record',
        operatingInfo: 'record',
        receivePersonInfo: 'record',
      },
      ({ world, person, given }) => {
        const order = orderOf(world, given.workOrderId)
        if (!(given.type === 1 ? [3, 4, 5] : [3, 5]).includes(order.status))
          throw new Refusal('工单状态已变更，请刷新后重试')
        if (!runtimeItem(world, order, person)?.isAllowUserAuit) throw new Refusal('您不是当前步骤的处理人')
        order.picked = actor((given.operatingInfo as Operating).operId)
        settle(order, given.receiveInfo)
        const { operId, operCode, operName } = given.receivePersonInfo as Operating
        if (operId)
          recordOf(order).fileReceiveReturnInfo.receiveInfo = {
            receiveUserId: operId,
            receiveLoginName: operCode,
            receiveName: operName,
            receiveTel: staff.find(({ id }) => id === operId)?.userTel,
          }
        decide(world, order, person, ({ code }) => code === (given.type === 1 ? 'RECEIVE' : 'PASS'))
      },
    )

    on.post(
      'CarAgentOrder/OrderReassignment',
      {
        workflowItemCode: 'text',
        targetEntityId: 'text',
        orignActorId: 'text',
        agentUserId: 'text',
        agentName: 'text',
        reason: 'text',
      },
      ({ world, given }) => {
        const order = orderOf(world, given.targetEntityId)
        const place = order.actors.findIndex(({ id }) => id === given.orignActorId)
        if (place < 0 || workflowOf(order) !== given.workflowItemCode)
          throw new Refusal('当前处理人已变更，请刷新后重试')
        order.actors[place] = actor(given.agentUserId)
      },
    )

    on.post(
      'CarAgentOrder/MakeAppointment',
      { workOrderId: 'text', receiveInfo: 'record' },
      ({ world, given }) => {
        const order = orderOf(world, given.workOrderId)
        const { orderInfo } = recordOf(order)
        if (order.status !== 6 || orderInfo.isAppoint) throw new Refusal('工单状态已变更，请刷新后重试')
        settle(order, given.receiveInfo)
        orderInfo.isAppoint = 1
      },
    )
  },
} satisfies Feature
