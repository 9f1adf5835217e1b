import type { OrderRecord } from '@/api/install/orderRecord'
import { afterResult, WorkStatus } from '@/api/workStatus'
import { inspection } from '../../orderTypes'
import type { DetailRights } from '../rights'

/** The phone's list from which the order was opened. */
const lists = ['current', 'area', 'created', 'dispatched', 'handled'] as const
export type OpenedFrom = (typeof lists)[number] | 'elsewhere'

/** Reads the query's `type`: 1 area, 2 created, 3 dispatched, 4 handled; empty for the user's current orders. */
export const openedFrom = (type: string): OpenedFrom =>
  type ? (lists.slice(1)[parseInt(type) - 1] ?? 'elsewhere') : 'current'

export interface Situation {
  order: OrderRecord
  /** A closed order can only be corrected. */
  closed: boolean
  from: OpenedFrom
  holds: DetailRights['holds']
}

interface ActionRow {
  name: string
  text: string
  /** Under "更多", not in the foot bar itself. */
  more?: true
  statuses: number[]
  from?: OpenedFrom[]
  evenClosed?: true
  when?: (situation: Situation) => boolean
}

const table = <Name extends string>(rows: (ActionRow & { name: Name })[]) => rows

const { awaitingDispatch, awaitingAcceptance, returned, inProgress } = WorkStatus

/** What can be done with an order, from left to right; the last one in the bar is the main action. */
const rows = table([
  {
    name: 'dispatch',
    text: '分派',
    statuses: [awaitingDispatch, returned],
    when: ({ holds }) => holds('dispatch'),
  },
  { name: 'correct', text: '录错修改', statuses: [...afterResult, WorkStatus.closed], evenClosed: true },
  {
    name: 'arrive',
    text: '到达',
    statuses: [inProgress],
    when: ({ order }) => order.signType !== 2 && !order.postFillWorkOrder,
  },
  { name: 'submit', text: '提交结果', statuses: [inProgress] },
  {
    name: 'accept',
    text: '接单',
    statuses: [awaitingDispatch, awaitingAcceptance, returned],
    when: ({ holds }) => holds('accept'),
  },
  {
    name: 'withdraw',
    text: '撤回',
    more: true,
    statuses: [awaitingAcceptance],
    when: ({ holds }) => holds('withdraw'),
  },
  { name: 'withdraw', text: '撤回', more: true, statuses: [inProgress], from: ['area', 'dispatched'] },
  { name: 'cancel', text: '取消接单', more: true, statuses: [inProgress], from: ['current'] },
  {
    name: 'assign',
    text: '指派',
    more: true,
    statuses: [inProgress],
    from: ['area', 'dispatched', 'current'],
  },
])

export type ActionName = (typeof rows)[number]['name']
type OrderAction = Pick<(typeof rows)[number], 'name' | 'text'>

/** The actions that the order offers now; none when it was opened from the created orders or from an unknown list. */
export function availableActions(situation: Situation): { bar: OrderAction[]; more: OrderAction[] } {
  const { order, closed, from } = situation
  const { workStatus, orderType } = order.workOrderInfo
  if (from === 'created' || from === 'elsewhere') return { bar: [], more: [] }
  const available = rows.filter(
    (row) =>
      row.statuses.includes(workStatus ?? 0) &&
      (!closed || row.evenClosed) &&
      (!row.from || row.from.includes(from)) &&
      (!row.more || orderType !== inspection) &&
      (!row.when || row.when(situation)),
  )
  return { bar: available.filter(({ more }) => !more), more: available.filter(({ more }) => more) }
}
