import type { LogLine } from '@/order/workflow/log'
import WorkflowCard from '@/order/workflow/WorkflowCard.vue'
import { block } from '../../block'
import { long } from '../../samples'
import { nodes } from './ProgressSteps'

const lines: LogLine[] = [
  { kind: 'step', time: '2026-12-26 09:12', name: '陈静', text: '提交工单完成', notes: [] },
  {
    kind: 'event',
    time: '2026-12-26 09:30',
    name: '王五',
    text: '变更处理人',
    notes: ['处理人由 王五 变更为 张三', long],
  },
  {
    kind: 'event',
    time: '2026-12-26 10:05',
    name: '张三',
    text: '拒绝接单',
    tone: 'refused',
    notes: ['距离太远'],
  },
  { kind: 'event', time: '2026-12-26 10:20', name: '王五', text: '改约', tone: 'marked', notes: [] },
  { kind: 'waiting', text: '待张三(zhangsn007)提交处理结果', notes: [] },
]

const all = { nodes: nodes(2), lines, state: 'ready' as const, showsSteps: true, showsLog: true }

export default block(WorkflowCard, {
  'half way': all,
  'with its log': { ...all, open: true },
  'with a log without lines': { ...all, lines: [], open: true },
  'seen without the right to the log': { ...all, showsLog: false },
  'seen without the right to the steps': { ...all, showsSteps: false },
  'that could not be had': { ...all, nodes: nodes(0), lines: [], state: 'failed' },
})
