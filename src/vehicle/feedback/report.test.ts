import { afterAll, expect, it, vi } from 'vitest'
import type { Menu } from '@/shell/bridge'
import { firstFailure } from '@/shell/screen/checks'
import { appointmentsOf, checksOf, dayAskedBy, emptyReport, type Report } from './report'
import { batchTarget, changeReasonsFor, kindsFor, singleTarget } from './target'

vi.useFakeTimers({ now: new Date('2026-12-26T10:30:00+08:00') })
afterAll(() => void vi.useRealTimers())

const place = { proCode: '44', proName: '广东省', cityCode: '4403', cityName: '深圳市', areaName: '南山区' }
const orderInfo = { ...place, requireTime: '2026-12-27T10:00:00', linkMan: '陈', secondLinkMan: '' }
const target = singleTarget('V1', { orderInfo, carInfo: { userName: '陈' } })
const at = (requireTime: string | null, more = {}) => ({ visit: { ...place, requireTime, ...more } })
const whole: Report = {
  ...emptyReport(target),
  kind: 1,
  ...at('2026-12-28T14:00:00.000Z'),
  reason: { text: '客户-车主', code: 'R1' },
  detail: { text: '出差', code: 'R1-1' },
  contact: '陈',
  days: { linkTime: '2026-12-26T00:00:00.000Z' },
  linkResult: '同意',
}

it.each<[Partial<Report>, string | undefined]>([
  [{}, undefined],
  [{ kind: undefined }, '请选择反馈类型'],
  [at(null), '请选择改约时间'],
  [at('2026-12-27T10:00:00.000Z'), '时间或地点至少修改一个'],
  [at('2026-12-27T10:00:00', { areaCode: '440304' }), undefined],
  [at('2026-12-27T10:00:00', { cityName: '深圳', areaCode: '' }), '时间或地点至少修改一个'],
  [at('2026-12-26T10:00:00.000Z'), '改约时间不可早于当前时间'],
  [at('2026-12-28T10:00:00.000Z', { cityCode: '' }), '改约地点需选择省市'],
  [{ reason: undefined, detail: undefined }, '请选择申请原因'],
  [{ detail: undefined }, '请完善申请原因'],
  [{ askedDay: 'scheduledDate', contact: '' }, '请选择预约时间'],
  [{ askedDay: 'completeTime' }, '请选择完成时间'],
  [{ contact: '', days: {} }, '请选择联系人'],
  [{ contact: '其他' }, '请填写联系人'],
  [{ days: {} }, '请选择联系时间'],
  [{ linkResult: '' }, '请填写联系结果'],
  [{ kind: 2 }, '请填写异常反馈的具体原因'],
])('%j is told %s', async (changes, text) =>
  expect(await firstFailure(checksOf({ ...whole, ...changes }, target))).toEqual(
    text && expect.objectContaining({ text }),
  ),
)

it('an order that waits keeps its own time and place; a batch takes those of the form', () => {
  const waits = {
    ...whole,
    ...at('2026-12-28T14:00:00.000Z', { areaName: '福田区' }),
    kind: 2,
    detail: undefined,
  }
  const nothing = { ruleTypeCode: null, files: [] }
  expect(appointmentsOf(waits, target, nothing)).toMatchObject([
    {
      appointTime: orderInfo.requireTime,
      areaName: '南山区',
      failText: '客户',
      linkTime: null,
      appointLinkMan: null,
    },
  ])
  expect(appointmentsOf(waits, batchTarget([{ id: 'V1' }], []), nothing)).toMatchObject([
    { appointTime: '2026-12-28T14:00:00.000Z', areaName: '福田区', address: undefined },
  ])
})

it('offers each contact once, and somebody else', () => expect(target.contacts).toEqual(['陈', '其他']))

it.each([
  ['已完成-已预约', 'scheduledDate'],
  ['客户-已完成', 'completeTime'],
  ['客户-出差', 'linkTime'],
])('%s asks for %s', (reason, name) => expect(dayAskedBy(reason)).toBe(name))

const feedbackMenu = (Authorised: boolean) => [{ NgUrl: '16', Widgets: [{ Id: '1', Authorised }] }]

it.each<[boolean, Menu[] | undefined, number[], number | undefined]>([
  [false, undefined, [1, 2, 3], undefined],
  [true, feedbackMenu(true), [1, 2, 3], undefined],
  [true, feedbackMenu(false), [3], undefined],
  [true, [{ NgUrl: '7' }], [3], 3],
  [true, undefined, [3], undefined],
])('kinds where a right is needed: %s, with %j', (needsRight, menus, offered, chosen) =>
  expect(kindsFor({ needsRight }, menus)).toEqual({ offered, chosen }),
)

it.each([
  [['解除车辆抵押', '车辆质押'], 'MortgageChangeReason7101'],
  [['车辆过户', '解除车辆抵押'], 'ReleaseChangeReason7101'],
  [[], 'OtherChangeReason7101'],
])('%j moves for the reasons in %s', (subjects, code) => expect(changeReasonsFor({ subjects })).toBe(code))
