import WorkflowCard from '@/order/workflow/WorkflowCard.vue'
import { block } from '../../block'
import { lines } from './ActivityLog'
import { nodes } from './ProgressSteps'

const all = { nodes: nodes(2), lines, state: 'ready' as const, showsSteps: true, showsLog: true }

export default block(WorkflowCard, {
  'half way': all,
  'seen without the right to the log': { ...all, showsLog: false },
  'seen without the right to the steps': { ...all, showsSteps: false },
  'that could not be had': { ...all, nodes: nodes(0), lines: [], state: 'failed' },
})
