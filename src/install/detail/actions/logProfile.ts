import { checkedOutNodes } from '@/order/workflow/checkedOutNodes'
import type { LogProfile } from '@/order/workflow/log'

export const installLog: LogProfile = {
  nodes: checkedOutNodes,
  taker: (_, user) => user?.userName && `接单人:${user.userName}`,
}

/** Orders that were entered after the work had been done keep no log, only two times. */
export const supplementLog: LogProfile = {
  nodes: [
    { label: '提交工单', steps: ['Submit'] },
    { label: '施工完成', steps: ['Build'] },
  ],
}
