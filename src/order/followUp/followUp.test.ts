import { afterEach, expect, test, vi } from 'vitest'
import { firstFailure } from '@/shell/screen/checks'
import { followUpRule, useFollowUp } from './useFollowUp'

afterEach(() => void vi.useRealTimers())

test.each([
  ['Reserved', 'equals', '9856', [true, 7, false]],
  ['Reserved9856', 'equals', '9856', [false, 3, false]],
  ['Reserved9856', 'contains', '9856', [true, 7, false]],
  ['AlreadyInstalled2', 'contains', '9856', [false, 1, false]],
  ['AbnormalConnection', 'contains', '9856', [false, 1, false]],
  ['AbnormalConnection2', 'contains', '9856', [false, 3, false]],
  ['PendingAppointment', 'equals', '9856', [false, 1, true]],
  ['PendingAppointment', 'equals', '9876', [false, 1, false]],
] as const)(
  '%s (%s) on an order of type %s',
  (code, match, orderType, [visit, maxDays, installCondition]) => {
    expect(followUpRule(code, orderType, match)).toEqual({ visit, maxDays, installCondition })
  },
)

test('only the dates that the reason asks for are kept and checked', async () => {
  // An overdue visit keeps its time, too: that is what was agreed.
  vi.useFakeTimers({ now: new Date('2026-12-28T14:31:00+08:00') })
  const requiredTime = '2026-12-28T14:30:00'
  const { choose, dates, checks } = useFollowUp(
    { match: 'equals', step: 15, titles: { nextContact: '', installCondition: '' } },
    () => ({ orderType: '9856', requiredTime }),
  )
  choose('PendingAppointment')
  expect(dates.appointTime).toBeNull()
  expect(await firstFailure(checks)).toBe('请选择下次跟进时间')
  dates.nextContactTime = '2026-12-27T00:00:00.000Z'
  expect(await firstFailure(checks)).toBe('请选择具备安装条件日期')

  choose('Reserved')
  expect(dates).toEqual({ appointTime: requiredTime, nextContactTime: null, installConditionDate: null })
  expect(await firstFailure(checks)).toBeUndefined()

  dates.appointTime = null
  expect(await firstFailure(checks)).toBe('请选择上门时间')
})
