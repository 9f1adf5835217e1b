import { WorkStatus } from '@/api/workStatus'
import { mentions, type LogProfile } from './log'

/**
 * The progress row of install and roadside orders. It shows a check-out only if there was one, and the same holds for
 * the audit of a completed order.
 */
export const checkedOutNodes: LogProfile['nodes'] = [
  { label: '提交工单', steps: ['Submit'] },
  { label: '下单成功', steps: ['CheckOut'], when: (activities) => mentions(activities, 'CheckOut') },
  { label: '已接单', steps: ['Accept'] },
  { label: '施工完成', steps: ['Build'] },
  {
    label: '审核通过',
    steps: ['Audit'],
    when: (activities, workStatus) =>
      workStatus !== WorkStatus.completed || mentions(activities, 'CustAudit', 'QnAudit'),
  },
]
