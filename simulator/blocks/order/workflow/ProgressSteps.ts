import ProgressSteps from '@/order/workflow/ProgressSteps.vue'
import { block } from '../../block'

const labels = ['提交工单', '已接单', '施工完成', '审核通过']
export const nodes = (passed: number) =>
  labels.map((label, place) => ({
    label,
    passed: place < passed,
    time: place < passed ? `12-26 1${place}:05` : undefined,
  }))

export default block(
  ProgressSteps,
  {
    'just begun': { nodes: nodes(1) },
    'half way': { nodes: nodes(3) },
    closed: { nodes: [{ label: '工单已关闭', passed: true, time: '12-26 15:40' }] },
    'six steps with long names': {
      nodes: [
        ...nodes(2),
        { label: '客户审核通过', passed: false },
        { label: '结算完成并归档', passed: false },
      ],
    },
  },
  { within: 'card' },
)
