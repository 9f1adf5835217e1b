import type { GeneralOrder } from '../../../../src/api/general/orders'
import { wanted } from '../../data/attachments'
import { entries } from '../../data/dictionary'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import type { Wire } from '../../world'
import { popup } from './order'

const timeOf = ({ requiredTime }: GeneralOrder) => (requiredTime ?? '').slice(0, 16).replace('T', ' ')
const placeOf = ({ proName, cityName, areaName, address }: GeneralOrder) =>
  [proName, cityName, areaName, address].join('')

/** Gives the order its new time and place, and tells what has changed. */
function move(record: GeneralOrder, sent: Wire): string {
  const before = { ...record }
  Object.assign(record, {
    proCode: sent.ProCode,
    proName: sent.ProName,
    cityCode: sent.CityCode,
    cityName: sent.CityName,
    areaCode: sent.AreaCode,
    areaName: sent.AreaName,
    address: sent.InstallAddress,
    requiredTime: sent.AppointTime,
  })
  return Object.entries({ 要求时间: timeOf, 服务地址: placeOf })
    .filter(([, read]) => read(before) !== read(record))
    .map(([name, read]) => `${name}从${read(before)}改为${read(record)}`)
    .join(';')
}

export default {
  controller(on) {
    on.get('Appointment/GetAppointStatusList', { orderType: 'text' }, ({ given }) => [
      { tag: 1, name: '改约', code: 'GeneralReschedule' },
      { tag: 3, name: '请求关闭', code: 'GeneralClose' },
      {
        tag: 11,
        name: '跟进记录',
        code: given.orderType === '9856' ? 'FollowupRecords9856' : 'GeneralFollowup',
      },
    ])
    on.post(
      'Appointment/AddAppointmentCommon',
      {
        WorkOrderId: 'text',
        AppCode: 'text',
        AppointStatus: 'number',
        AppointSource: 'number',
        FailCode: 'text',
        FailText: 'text',
        Remark: 'text',
        resourcesList: 'list',
      },
      ({ world, person, given }) => {
        const order = orderOf(world, given.WorkOrderId)
        if ([9, 10].includes(order.status)) throw new Refusal('工单已结束')
        const feedback = (order.feedback ??= [])
        const { nextContactTime, installConditionDate, resourcesList } = given
        feedback.unshift({
          id: `${order.id}/${feedback.length}`,
          createdAt: world.now,
          operatorName: person.displayName,
          appointStatus: given.AppointStatus,
          appointSource: given.AppointSource,
          failText: given.FailText,
          remark: given.Remark || null,
          nextContactTime,
          installConditionDate,
          resourcesList,
          changeRemark: given.AppointStatus === 1 ? move(order.record as GeneralOrder, given) : null,
        })
      },
    )
  },
  dictionary: {
    GeneralReschedule: entries('GeneralReschedule', ['客户要求改期', '车辆不在现场', '天气原因']),
    GeneralClose: entries('GeneralClose', ['客户取消服务', '重复下单']),
    GeneralFollowup: [
      { code: 'GeneralReserved', name: '已预约' },
      { code: 'AbnormalConnection', name: '联系异常' },
      { code: 'GeneralUndecided', name: '客户待定' },
    ],
  },
  attachmentRules: {
    RTC202208256448: ({ orderType }) =>
      ['9301', '9856'].includes(orderType) ? [wanted('沟通记录', '通话或聊天截图', 0, 3)] : undefined,
  },
  buttons: (order) =>
    order.status === 6 && order.orderType !== '9201'
      ? [popup(order, '异常反馈', 'abnormalFeedback', '')]
      : [],
} satisfies Feature
