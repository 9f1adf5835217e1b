import { expect, it } from 'vitest'
import { reportLines } from './reportLines'

const told = { failText: '客户原因', applyReason: '已预约其他时间', remark: '下午再来' }
const decided = { auditTime: '2026-12-26T10:05:00', auditName: '赵敏', remark: '请先联系' }

it.each([
  [{ appointStatus: 2 }, ['客户原因-已预约其他时间, 下午再来']],
  [{ appointStatus: 4 }, []],
  [{ appointStatus: 1, changeRemark: 'A;B;C' }, ['客户原因-已预约其他时间, 下午再来', '改约内容: A\nB;C']],
  [
    { appointStatus: 3, applyReason: '', auditInfo: { ...decided, auditStatus: 0 } },
    ['客户原因, 下午再来', '2026-12-26 10:05 赵敏 审核驳回 ,请先联系'],
  ],
  [
    { appointStatus: 3, auditInfo: { ...decided, auditStatus: 1 } },
    ['客户原因-已预约其他时间, 下午再来', '2026-12-26 10:05 赵敏 审核通过'],
  ],
])('tells %o', (entry, lines) => expect(reportLines()({ ...told, ...entry })).toEqual(lines))

it.each([
  [{ calls: true }, { appointStatus: 4 }, '电呼结果: 下午再来'],
  [{ everyChange: true }, { appointStatus: 1, changeRemark: 'A;B;C' }, '改约内容: A\nB\nC'],
  [
    { everyRemark: true },
    { appointStatus: 3, auditInfo: { ...decided, auditStatus: 1 } },
    '2026-12-26 10:05 赵敏 审核通过 ,请先联系',
  ],
])('tells more with %o', (style, entry, line) =>
  expect(reportLines(style)({ ...told, ...entry })).toContain(line),
)
