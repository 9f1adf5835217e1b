import type { OrderInfo } from '../../../../src/api/vehicle/orders'
import type { Call } from '../../api'
import { wanted } from '../../data/attachments'
import type { Feature } from '../../feature'
import { readFields, type Given } from '../../fields'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import type { DemoOrder, Wire } from '../../world'
import { isTollTag, recordOf } from './order'

const usual = {
  客户原因: ['已预约其他时间', '客户出差', '资料未备齐', '客户自行办理，已完成'],
  车管所原因: ['系统故障', '当日无号', '车管所已预约排期'],
}
const changeReasons: Record<string, Record<string, string[]> | undefined> = {
  MortgageChangeReason7101: { ...usual, 抵押权人原因: ['合同未盖章', '备案已过期'] },
  ReleaseChangeReason7101: { ...usual, 抵押权人原因: ['结清证明未寄出'] },
  OtherChangeReason7101: usual,
}

const fields = {
  workOrderId: 'text',
  appCode: 'text',
  appointStatus: 'number',
  appointSource: 'number',
  appointTime: 'text?',
  failCode: 'text',
  failText: 'text',
  remark: 'text?',
  resourceInfo: 'list',
  proCode: 'text',
  cityCode: 'text',
  areaCode: 'text?',
} as const

const timeOf = ({ requireTime }: OrderInfo) => (requireTime ?? '').slice(0, 16).replace('T', ' ')
const placeOf = ({ proName, cityName, areaCode, areaName }: OrderInfo) =>
  [proName, cityName, areaCode && areaName].join('')

/** Gives the errand its new time and place, and tells what has changed. */
function move(
  info: OrderInfo,
  { appointTime, proCode, proName, cityCode, cityName, areaCode, areaName }: Wire,
) {
  const before = [timeOf(info), placeOf(info)]
  const area = areaCode ? { areaCode, areaName } : { areaCode: null, areaName: null }
  Object.assign(info, { requireTime: appointTime, proCode, proName, cityCode, cityName, ...area })
  const after = [timeOf(info), placeOf(info)]
  return ['要求时间', '服务地点']
    .flatMap((name, part) =>
      before[part] === after[part] ? [] : `${name}从${before[part]}改为${after[part]}`,
    )
    .join(';')
}

const isOpen = (order: DemoOrder) => {
  const { suspendStatus, appointStatus } = recordOf(order).orderInfo
  return [3, 4, 5, 6].includes(order.status) && !suspendStatus && appointStatus !== 3
}

/** Adds the feedback to all orders, or to none if one of them can't take it. */
function add({ world, person }: Call, sent: Given<typeof fields>[]) {
  const refused = sent.filter(({ workOrderId }) => !isOpen(orderOf(world, workOrderId)))
  if (refused.length) throw new Refusal(`工单${refused.map(({ appCode }) => appCode).join('、')}当前不能反馈`)
  for (const given of sent) {
    const order = orderOf(world, given.workOrderId)
    const { orderInfo } = recordOf(order)
    const feedback = (order.feedback ??= [])
    orderInfo.appointStatus = given.appointStatus
    feedback.unshift({
      ...given,
      id: `${order.id}/${feedback.length}`,
      createdAt: world.now,
      operatorName: person.displayName,
      changeRemark: given.appointStatus === 1 ? move(orderInfo, given) : null,
    })
  }
}

export default {
  attachmentRules: {
    RTC202208256448: ({ orderType }) =>
      orderType === '7101' ? [wanted('现场照片', '通话记录或车管所告示', 1, 3)] : undefined,
  },
  controller(on) {
    on.get('CarAgentOrder/GetVhsChangeDictionary', { code: 'text' }, ({ given: { code } }) => {
      const groups = changeReasons[code]
      if (!groups) return null
      return Object.entries(groups).map(([text, details], place) => {
        const id = `R${place + 1}`
        const children = details.map((text, at) => ({
          text,
          id: `${id}-${at + 1}`,
          code: `${id}-${at + 1}`,
          parentId: id,
        }))
        return { text, id, code: id, children }
      })
    })
    on.post('VehicleOrder/AddAppointmentVehicle', fields, (call) => add(call, [call.given]))
    on.post('VehicleOrder/AddAppointmentVehicleBatch', {}, (call) => {
      if (!Array.isArray(call.body) || !call.body.length) throw new Refusal('请选择工单')
      add(
        call,
        (call.body as Wire[]).map((one) => readFields(fields, one, false)),
      )
    })
  },
  buttons: (order) =>
    isOpen(order) && !isTollTag(order)
      ? [{ text: '异常反馈', path: `/vehicleBusiness/addFeedback/${order.id}` }]
      : [],
} satisfies Feature
