import type { LogProfile } from '@/order/workflow/log'
import { shortMinute } from '@/shell/display'

export const generalLog: LogProfile = {
  nodes: [
    { label: '提交工单', steps: ['Submit'] },
    { label: '已接单', steps: ['Accept'] },
    { label: '施工完成', steps: ['Build'] },
    { label: '审核通过', steps: ['Audit'] },
  ],
  nodeTime: shortMinute,
  person: ({ fullName, loginName }) => ({ fullName, loginName }),
  taker: (_, user) => user && `接单人: ${user.userName ?? ''} 电话: ${user.userTel ?? ''}`,
  namelessClosing: true,
  handover: { done: '指派完成', role: '处理人' },
}
