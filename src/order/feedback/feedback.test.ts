import { describe, expect, it } from 'vitest'
import { changeText } from './changeText'
import { feedbackLines } from './feedbackLines'

describe('changeText', () => {
  const changes = '时间从A改为B;地点从C改为D;人从E改为F'

  it.each([
    ['in one line each, from the second change on', {}, '时间 从 A 改为 B\n地点 从 C 改为 D;人 从 E 改为 F'],
    ['with the new value below', { stacked: true }, '时间从 A\n改为 B\n地点从 C\n改为 D;人从 E\n改为 F'],
    [
      'with every change on its own',
      { stacked: true, everyChange: true },
      '时间从 A\n改为 B\n地点从 C\n改为 D\n人从 E\n改为 F',
    ],
  ])('is laid out %s', (_, style, shown) => {
    expect(changeText(changes, style).replace(/\u00a0/g, ' ')).toBe(shown)
  })
})

describe('feedbackLines', () => {
  const told = { failText: '客户出差', remark: '周一再联系', changeRemark: '从A改为B' }
  const decided = { auditTime: '2026-12-26T10:05:00', auditName: '赵敏', remark: '请先联系' }
  const change = '\u00a0从\u00a0A\u00a0改为\u00a0B'

  it.each([
    [{ appointStatus: 1 }, ['客户出差, 周一再联系', `改约内容: ${change}`]],
    [
      { appointStatus: 2, nextContactTime: '2026-12-27T09:00:00' },
      ['下次联系时间: 2026-12-27 09:00', '客户出差, 周一再联系'],
    ],
    [{ appointStatus: 4 }, ['电呼结果: 周一再联系']],
    [{ appointStatus: 6 }, ['客户出差, 周一再联系', `需再次上门内容: ${change}`]],
    [{ appointStatus: 3 }, ['客户出差, 周一再联系']],
    [
      { appointStatus: 10, auditInfo: { ...decided, auditStatus: 0 } },
      ['客户出差, 周一再联系', '2026-12-26 10:05 赵敏 审核驳回, 请先联系'],
    ],
    [
      { appointStatus: 5, auditInfo: { ...decided, auditStatus: 1 } },
      ['客户出差, 周一再联系', '2026-12-26 10:05 赵敏 审核通过'],
    ],
    [{ appointStatus: 9, auditInfo: { ...decided, auditStatus: 0 } }, ['客户出差, 周一再联系']],
  ])('tells %o', (entry, lines) => {
    expect(feedbackLines({ ...told, ...entry })).toEqual(lines)
  })
})
