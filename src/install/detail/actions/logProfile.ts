import { WorkStatus } from '@/api/workStatus'
import { mentions, type LogProfile } from '@/order/workflow/log'

export const installLog: LogProfile = {
  nodes: [
    { label: '提交工单', steps: ['Submit'] },
    { label: '下单成功', steps: ['CheckOut'], when: (activities) => mentions(activities, 'CheckOut') },
    { label: '已接单', steps: ['Accept'] },
    { label: '施工完成', steps: ['Build'] },
    {
      label: '审核通过',
      steps: ['Audit'],
      // Finished without having been audited by anyone.
      when: (activities, workStatus) =>
        workStatus !== WorkStatus.completed || mentions(activities, 'CustAudit', 'QnAudit'),
    },
  ],
  taker: (_, user) => user?.userName && `接单人:${user.userName}`,
}

/** Orders that were entered after the work had been done keep no log, only two times. */
export const supplementLog: LogProfile = {
  nodes: [
    { label: '提交工单', steps: ['Submit'] },
    { label: '施工完成', steps: ['Build'] },
  ],
}
