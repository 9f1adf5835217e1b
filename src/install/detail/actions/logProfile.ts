import { checkedOutNodes } from '@/order/workflow/checkedOutNodes'
import type { LogProfile } from '@/order/workflow/log'

export const installLog: LogProfile = {
  nodes: checkedOutNodes,
  namesYear: true,
  taker: (_, user) => user?.userName && `接单人:${user.userName}`,
}

/** Orders that were entered after the work had been done have no log, only the times of their entry and completion. */
export const supplementLog: LogProfile = {
  nodes: [
    { label: '提交工单', steps: ['Submit'] },
    { label: '施工完成', steps: ['Build'] },
  ],
  namesYear: true,
}
