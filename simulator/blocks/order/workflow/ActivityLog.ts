import type { LogLine } from '@/order/workflow/log'
import ActivityLog from '@/order/workflow/ActivityLog.vue'
import { block } from '../../block'
import { long } from '../../samples'

export const lines: LogLine[] = [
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

export default block(
  ActivityLog,
  { closed: { lines }, open: { lines, open: true }, 'open without lines': { lines: [], open: true } },
  { within: 'card' },
)
