import type { HistoryEntry } from '@/components/cards/historyEntry'
import HistoryList from '@/components/cards/HistoryList.vue'
import { block } from '../../block'
import { long } from '../../samples'

const approvals: HistoryEntry[] = [
  { time: '2026-12-24 09:12', name: '王强', text: '提交', notes: [long] },
  {
    time: '2026-12-24 15:40',
    name: '陈静',
    text: '审核拒绝',
    tone: 'refused',
    notes: ['拒绝原因：票据不清晰'],
  },
  { kind: 'waiting', text: '待审核' },
]
const changes: HistoryEntry[] = ['25', '21'].map((day) => ({
  time: `2026-12-${day} 10:05`,
  text: '修改人: 王强',
  notes: ['修改内容 : 上门次数由1改为2', '修改原因 : 客户不在家'],
}))

export default block(
  HistoryList,
  {
    approvals: { entries: approvals, latest: 'last' },
    'newest first': { entries: changes, latest: 'first' },
    empty: { entries: [], empty: '暂时没有审批记录~' },
  },
  { within: 'card' },
)
