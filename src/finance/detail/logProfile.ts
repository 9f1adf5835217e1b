import type { FinanceOrder } from '@/api/finance/orders'
import type { Activity } from '@/api/workflow'
import { mentions, type LogProfile } from '@/order/workflow/log'
import { isBeforeLoan, isOffset, VisitStatus } from '../order'

function person({ message, fullName, actors }: Activity) {
  const first = actors?.[0]
  return {
    fullName: message?.includes('质检') ? '服务工单小助手' : fullName || first?.fullName,
    loginName: first?.loginName,
  }
}

/** The servers log the end of the work with the same `stepType` as the acceptance. */
const endsWork = ({ stepType, message }: Activity) => stepType === 'Accept' && message === '完成工单'

/** `order` is a function because the order may arrive before or after its log. */
export const financeLog = (order: () => FinanceOrder | undefined): LogProfile => ({
  nodes: [
    { label: '提交工单', steps: ['Submit'] },
    { label: '已接单', steps: ['Accept'] },
    { label: '施工完成', steps: ['Build'] },
    {
      label: '审核通过',
      steps: ['Audit'],
      when: (activities, workStatus) =>
        workStatus !== VisitStatus.completed || mentions(activities, 'CustAudit', 'QnAudit'),
    },
  ],
  namesYear: true,
  person,
  taker(activity) {
    const { fullName } = person(activity)
    return fullName && !endsWork(activity) ? ` 接单人:${fullName}` : undefined
  },
  isStep: (activity) => !endsWork(activity),
  handover: { done: '指派成功', role: '待办人', byFormer: true, finished: true },
  marked({ message }) {
    const known = order()
    return message === '已到达' && !!known && isOffset(known) && !isBeforeLoan(known)
  },
})
