import { Source, type FinanceResource } from '../../../../src/api/finance/orders'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { decide, orderOf } from '../../workflow'
import { isBeforeLoan, recordOf } from './order'

const isAppointed = ({ sourceType }: FinanceResource) => sourceType === Source.appointment

const businessOf = (text?: string | null) => JSON.parse(text ?? '{}') as { appointTime?: string }

export default {
  controller(on) {
    on.get('BeforeLoan/GetAppointmentInfo', { workOrderId: 'text' }, ({ world, given }) => {
      const { jsonModule, resourceModule } = recordOf(orderOf(world, given.workOrderId))
      const files = resourceModule?.filter(isAppointed)
      return {
        appointTime: businessOf(jsonModule?.bussinessJson).appointTime ?? null,
        resourceList: files?.length ? files : null,
      }
    })
    on.post(
      'BeforeLoan/Appointment',
      { workOrderId: 'text', appCode: 'text', appointTime: 'text?', ifSubmit: 'flag', resourceList: 'list' },
      ({ world, person, given }) => {
        const order = orderOf(world, given.workOrderId)
        if (given.ifSubmit && order.status !== 17) throw new Refusal('工单状态已变更，请刷新后重试')
        const record = recordOf(order)
        const others = record.resourceModule?.filter((file) => !isAppointed(file)) ?? []
        record.resourceModule = [...others, ...(given.resourceList as FinanceResource[])]
        const appointTime = given.appointTime?.slice(0, 19) || null
        const business = { ...businessOf(record.jsonModule?.bussinessJson), appointTime }
        record.jsonModule = { bussinessJson: JSON.stringify(business) }
        if (given.ifSubmit) decide(world, order, person, ({ accepted }) => accepted)
      },
    )
  },
  buttons: (order) =>
    isBeforeLoan(order) && [6, 17].includes(order.status)
      ? [{ text: '预约', path: `/financial/orderAppointment/${order.id}` }]
      : [],
} satisfies Feature
