import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import { inWorld } from '../../world'

const reminders: Record<string, object | undefined> = {
  'CW-3': { reminderType: '客户催办', reason: '接单后三天未预约', remark: '合同即将超期，请今天联系车主' },
  'CW-4': { reminderType: '系统催办', reason: null, remark: null },
}

const replies = inWorld(() => new Map([['CW-4', '已与车主约好明天上午办理']]))

export default {
  controller(on) {
    on.get('CarAgentOrder/GetReminderInfo', { workOrderId: 'text' }, ({ world, given }) => {
      const { id } = orderOf(world, given.workOrderId)
      const content = replies(world).get(id) ?? null
      return reminders[id] ? { ...reminders[id], content, tag: content !== null } : null
    })
    on.post('CarAgentOrder/ReminderReply', { workOrderId: 'text', content: 'text' }, ({ world, given }) => {
      const { id } = orderOf(world, given.workOrderId)
      if (!reminders[id] || replies(world).has(id)) throw new Refusal('该工单没有待回复的催单')
      replies(world).set(id, given.content)
    })
  },
  buttons: ({ id }) =>
    reminders[id] ? [{ text: '催单通知', path: `/vehicleBusiness/reminderNotice/${id}` }] : [],
} satisfies Feature
