import { expect, it } from 'vitest'
import { availableActions, openedFrom, type Situation } from './available'
import { mayReport } from './mayReport'

const rights: Record<string, boolean> = { dispatch: true, accept: true, withdraw: true }

it.each<[string, number, string, Partial<Situation>, string]>([
  ['waits for dispatch', 3, '', {}, '分派 接单'],
  ['waits, without the rights', 5, '1', { holds: () => false }, ''],
  ['dispatched to somebody', 4, '4', {}, '接单 | 撤回'],
  ['dispatched, without the right to withdraw', 4, '', { holds: (right) => right === 'accept' }, '接单'],
  ['accepted, from the current orders', 6, '', {}, '到达 提交结果 | 取消接单 指派'],
  ['accepted, from the area', 6, '1', {}, '到达 提交结果 | 撤回 指派'],
  ['accepted, from the dispatched ones', 6, '3', {}, '到达 提交结果 | 撤回 指派'],
  ['accepted, from the handled ones', 6, '4', {}, '到达 提交结果'],
  ['accepted and closed', 6, '', { closed: true }, ''],
  ['finished and closed', 8, '', { closed: true }, '录错修改'],
  ['finished', 12, '3', {}, '录错修改'],
  ['waits for its payment', 16, '', {}, ''],
  ['created by the user', 3, '2', {}, ''],
  ['opened by an unknown list', 3, '7', {}, ''],
])('an order that is %s', (_, workStatus, type, more, shown) => {
  const order = { workOrderInfo: { id: 'WO-1', orderType: '0102', workStatus }, postFillWorkOrder: 0 }
  const situation = {
    order,
    closed: false,
    from: openedFrom(type),
    holds: (right: string) => rights[right],
    ...more,
  }
  const texts = Object.values(availableActions(situation)).map((list) =>
    list.map(({ text }) => text).join(' '),
  )
  expect(texts.filter(Boolean).join(' | ')).toBe(shown)
})

it.each([
  ['signed in already', { signType: 2 }, '0102', '提交结果 | 取消接单 指派'],
  ['entered afterwards', { postFillWorkOrder: 1 }, '0102', '提交结果 | 取消接单 指派'],
  ['not said to be entered afterwards', { postFillWorkOrder: null }, '0102', '到达 提交结果 | 取消接单 指派'],
  ['a used car to inspect', {}, '1404', '到达 提交结果'],
])('an accepted order: %s', (_, more, orderType, shown) => {
  const order = { workOrderInfo: { id: 'WO-1', orderType, workStatus: 6 }, postFillWorkOrder: 0, ...more }
  const { bar, more: menu } = availableActions({ order, closed: false, from: 'current', holds: () => true })
  expect(
    [bar, menu]
      .map((list) => list.map(({ text }) => text).join(' '))
      .filter(Boolean)
      .join(' | '),
  ).toBe(shown)
})

it.each([
  ['nothing reported yet', 6, undefined, true],
  ['a new date agreed', 16, { appointStatus: 1 }, true],
  ['the client is waited for', 6, { appointStatus: 9 }, false],
  ['a closing under review', 3, { appointStatus: 10 }, false],
  ['a closing refused', 3, { appointStatus: 10, auditInfo: { auditStatus: 0 } }, true],
  ['the work is done', 7, undefined, false],
])('an exception can be reported or not: %s', (_, workStatus, latest, may) => {
  expect(mayReport(workStatus, latest)).toBe(may)
})
