import { describe, expect, it } from 'vitest'
import type { FeedbackEntry } from '@/api/appointments'
import { infoLines } from '@/components/cards/infoRow'
import { latestRows } from './latestRows'

const linesOf = (line: keyof typeof latestRows, entry: FeedbackEntry) =>
  infoLines(latestRows[line], entry).map(({ label, value }) => label + value)

const decided = { auditTime: '2026-12-26T10:05:00', auditName: '赵敏', remark: '请先联系' }

describe('an installation’s newest feedback', () => {
  const told = { failText: '客户出差', remark: '周一再联系', changeRemark: '从A改为B' }
  const change = '\u00a0从\u00a0A\u00a0改为\u00a0B'

  it.each([
    [{ appointStatus: 1 }, ['客户出差, 周一再联系', `改约内容: ${change}`]],
    [
      { appointStatus: 2, nextContactTime: '2026-12-27T09:00:00' },
      ['下次联系时间: 2026-12-27 09:00', '客户出差, 周一再联系'],
    ],
    [{ appointStatus: 4 }, ['电呼结果: 周一再联系']],
    [{ appointStatus: 6 }, ['客户出差, 周一再联系', `需再次上门内容: ${change}`]],
    [{ appointStatus: 9, auditInfo: { ...decided, auditStatus: 0 } }, ['客户出差, 周一再联系']],
    [
      { appointStatus: 10, auditInfo: { ...decided, auditStatus: 0 } },
      ['客户出差, 周一再联系', '2026-12-26 10:05 赵敏 审核驳回, 请先联系'],
    ],
    [
      { appointStatus: 5, auditInfo: { ...decided, auditStatus: 1 } },
      ['客户出差, 周一再联系', '2026-12-26 10:05 赵敏 审核通过'],
    ],
  ])('tells %o', (entry, lines) => expect(linesOf('install', { ...told, ...entry })).toEqual(lines))
})

describe('newest feedback whose reason has two levels', () => {
  const told = { failText: '客户原因', applyReason: '已预约其他时间', remark: '下午再来' }
  const reason = '客户原因-已预约其他时间, 下午再来'

  it.each<[keyof typeof latestRows, FeedbackEntry, string[]]>([
    ['general', { appointStatus: 2 }, [reason]],
    ['general', { appointStatus: 4 }, []],
    ['general', { appointStatus: 1, changeRemark: 'A;B;C' }, [reason, '改约内容: A\nB;C']],
    [
      'general',
      { appointStatus: 3, applyReason: '', auditInfo: { ...decided, auditStatus: 0 } },
      ['客户原因, 下午再来', '2026-12-26 10:05 赵敏 审核驳回 ,请先联系'],
    ],
    [
      'general',
      { appointStatus: 3, auditInfo: { ...decided, auditStatus: 1 } },
      [reason, '2026-12-26 10:05 赵敏 审核通过'],
    ],
    ['charging', { appointStatus: 1, changeRemark: 'A;B' }, ['客户原因, 下午再来', 'A\nB']],
    ['errand', { appointStatus: 4 }, ['电呼结果: 下午再来']],
    [
      'errand',
      { appointStatus: 3, auditInfo: { ...decided, auditStatus: 1 } },
      [reason, '2026-12-26 10:05 赵敏 审核通过 ,请先联系'],
    ],
    ['tollTag', { appointStatus: 1, changeRemark: 'A;B;C' }, [reason, '改约内容: A\nB\nC']],
  ])('on %s: %o', (line, entry, lines) => expect(linesOf(line, { ...told, ...entry })).toEqual(lines))
})
