import type { FrequencyChange, VisitTimeChange } from '../../../../src/api/finance/schedule'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import type { DemoOrder } from '../../world'
import { planVisit, recordOf } from './order'

interface Schedule {
  frequency: number
  frequencies: FrequencyChange[]
  days: VisitTimeChange[]
}

const schedules = new WeakMap<DemoOrder, Schedule>()

function scheduleOf(order: DemoOrder): Schedule {
  if (!schedules.has(order)) schedules.set(order, { frequency: 1, frequencies: [], days: [] })
  return schedules.get(order)!
}

const visitDay = (order: DemoOrder) =>
  recordOf(order).basicModule.appointmentInfo.estimatedDepartureTime?.slice(0, 10) ?? null

const frequencyNames = ['低频跟进', '高频跟进']

export default {
  controller(on) {
    on.get('FinanceOrder/Visit/GetEditFrequencyHis', { workOrderId: 'text' }, ({ world, given }) => {
      const { frequencies } = scheduleOf(orderOf(world, given.workOrderId))
      return { data: frequencies.length ? frequencies : null }
    })
    on.post(
      'FinanceOrder/Visit/EditFrequency',
      { workOrderId: 'text', followFrequency: 'number', remark: 'text' },
      ({ world, person, given: { workOrderId, followFrequency, remark } }) => {
        const schedule = scheduleOf(orderOf(world, workOrderId))
        if (followFrequency === schedule.frequency) throw new Refusal('跟进频次未发生变化')
        const modifycontent = `${frequencyNames[schedule.frequency]}改为${frequencyNames[followFrequency]}`
        schedule.frequency = followFrequency
        schedule.frequencies.push({
          modifyTime: world.now,
          modifyPersonName: person.displayName,
          modifycontent,
          remark,
        })
      },
    )

    on.get('FinanceCommon/GetOperateListById', { Id: 'text', Type: 'number' }, ({ world, given }) => {
      const { days } = scheduleOf(orderOf(world, given.Id))
      return days.length ? days : null
    })
    on.post(
      'FinanceCommon/UpdateAppointTime',
      { workOrderId: 'text', appointTime: 'text', reason: 'text?' },
      ({ world, person, given: { workOrderId, appointTime, reason } }) => {
        const order = orderOf(world, workOrderId)
        scheduleOf(order).days.unshift({
          operateTime: world.now,
          operateName: person.displayName,
          oldValue: visitDay(order) ?? '未填写',
          newValue: appointTime,
          remark: reason || null,
        })
        planVisit(order, `${appointTime}T00:00:00`)
      },
    )
  },
  buttons: (order) =>
    order.status === 6
      ? [
          {
            text: '跟进频次',
            path: `/financial/orderFrequency/${order.id}?followFrequency=${scheduleOf(order).frequency}`,
          },
          {
            text: '更新上门时间',
            path: `/financial/updateVisitTime/${order.id}?appointTime=${visitDay(order)}`,
          },
        ]
      : [],
} satisfies Feature
