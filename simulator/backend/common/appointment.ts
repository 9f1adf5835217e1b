import type { FeedbackEntry } from '../../../src/api/appointments'
import type { OrderRecord, WorkOrderInfo } from '../../../src/api/install/orderRecord'
import type { Feature } from '../feature'
import { Refusal } from '../refusal'
import { customers } from '../data/customers'
import { orderOf } from '../workflow'
import type { Wire } from '../world'

const timeOf = ({ installTime }: Partial<WorkOrderInfo>) => (installTime ?? '').slice(0, 16).replace('T', ' ')
const placeOf = ({ proName, cityName, areaName, installAddress }: Partial<WorkOrderInfo>) =>
  [proName, cityName, areaName, installAddress].join('')

/** Gives the visit its new time and place, and tells what has changed. */
function moveVisit(visit: WorkOrderInfo, sent: Wire): string {
  const { proCode, proName, cityCode, cityName, areaCode, areaName, installAddress } = sent
  const next = { proCode, proName, cityCode, cityName, areaCode, areaName, installAddress }
  const before = [timeOf(visit), placeOf(visit)]
  Object.assign(visit, next, { installTime: sent.appointTime })
  const after = [timeOf(visit), placeOf(visit)]
  return ['上门时间', '施工地点']
    .map((name, part) => before[part] !== after[part] && `${name}从${before[part]}改为${after[part]}`)
    .filter(Boolean)
    .join(';')
}

export default {
  controller(on) {
    on.get('Appointment/GetWorkorderinfoById', { id: 'text' }, ({ given, world }) => ({
      closeStatusName: orderOf(world, given.id).status === 10 ? '已关闭' : '',
    }))
    on.get(
      'Appointment/GetApppointmentListById',
      { id: 'text' },
      ({ given, world }) => orderOf(world, given.id).feedback ?? [],
    )

    // The second client's visits must stay in their city; the first one pays for another visit.
    on.get('Appointment/GetAppRevBanCustomerId', {}, () => ({ customerId: `CX,${customers[1].Id}` }))
    on.get(
      'Appointment/GetIsComeAgainCust',
      { customerId: 'text' },
      ({ given }) => given.customerId === customers[0].Id,
    )

    on.post(
      'Appointment/AddAppointment',
      {
        workOrderId: 'text',
        appCode: 'text',
        appointStatus: 'number',
        appointSource: 'number',
        appointTime: 'text',
        orderTime: 'text',
        nextContactTime: 'text?',
        failCode: 'text',
        failText: 'text',
        remark: 'text',
        resourcesList: 'list',
        proCode: 'text',
        cityCode: 'text',
        areaCode: 'text',
        installAddress: 'text',
      },
      ({ given, world, person }) => {
        const order = orderOf(world, given.workOrderId)
        const feedback = (order.feedback ??= [])
        const moves = given.appointStatus === 1 || given.appointStatus === 6
        feedback.unshift({
          ...given,
          id: `${order.id}/${feedback.length}`,
          createdAt: world.now,
          operatorName: person.displayName,
          changeRemark: moves ? moveVisit((order.record as OrderRecord).workOrderInfo, given) : '',
        })
      },
    )
    on.post(
      'Appointment/TimeUpLogCancel',
      { appointmentId: 'text', auditStatus: 'number', remark: 'text' },
      ({ given, world, person }) => {
        const all = [...world.orders.values()].flatMap(({ feedback = [] }) => feedback as FeedbackEntry[])
        const entry = all.find(({ id }) => id === given.appointmentId)
        if (!entry || entry.auditInfo) throw new Refusal('该申请已处理，不能撤回')
        const { auditStatus, remark } = given
        entry.auditInfo = { auditStatus, remark, auditTime: world.now, auditName: person.displayName }
      },
    )
  },
} satisfies Feature
