import type { LogProfile } from '@/order/workflow/log'
import { plainLog } from '@/order/workflow/plainLog'

export const generalLog: LogProfile = {
  ...plainLog,
  nodes: [
    { label: '提交工单', steps: ['Submit'] },
    { label: '已接单', steps: ['Accept'] },
    { label: '施工完成', steps: ['Build'] },
    { label: '审核通过', steps: ['Audit'] },
  ],
  isStep: ({ stepType }) => stepType !== 'Audit',
}
