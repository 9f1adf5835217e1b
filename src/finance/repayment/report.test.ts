import { expect, test } from 'vitest'
import type { PaymentReport } from '@/api/finance/repayment'
import { depositToday, groupFiles, isEdited, periodText, withZeros } from './report'

test.each([
  ['2.', '2.'],
  ['2.5', '3'],
  ['0.4', '0'],
  ['0.6', '1'],
  ['99.6', '0'],
  ['150', '0'],
  ['05', '5'],
  ['', ''],
])('a period typed as "%s" becomes "%s"', (typed, kept) => expect(periodText(typed)).toBe(kept))

test('today is the deposit day only within the period of the case', () => {
  const now = new Date('2024-05-03T00:07:00+08:00')
  const today = depositToday('2024-01-01T00:00:00', '2024-06-01T00:00:00', now)
  expect(today).toBe('2024-5-3T00:00:00')
  expect(withZeros(today)).toBe('2024-05-03T00:00:00')
  expect(depositToday('2024-05-03T08:00:00', '2024-06-01T00:00:00', now)).toBeNull()
  expect(depositToday('2024-01-01T00:00:00', '2024-05-03T00:00:00', now)).toBeNull()
})

test('stored files find their groups under one name, and none is dropped', () => {
  const { vouchers, others, unshown } = groupFiles([
    { sourceType: 16, filename: 'a.jpg', resourceName: '门牌.jpg' },
    { sourceType: 14, filename: 'b.jpg', resourceName: null },
    { sourceType: 2, filename: 'c.jpg' },
  ])
  expect(others).toMatchObject([{ filename: '门牌.jpg' }])
  expect(vouchers).toMatchObject([{ resourceName: 'b.jpg' }])
  expect(unshown).toHaveLength(1)
})

const saved = { depositTime: '2024-05-01T00:00:00', presentMoney: 100, declinePeriod: 3, remark: null }

test.each<[string, PaymentReport, PaymentReport | null, boolean]>([
  ['a new report with its date', { depositTime: '2024-5-3T00:00:00' }, null, false],
  ['a new report with an amount', { presentMoney: '5' }, null, true],
  ['the same amount, written otherwise', { ...saved, presentMoney: '100.00', remark: '' }, saved, false],
  ['another period', { ...saved, declinePeriod: 4 }, saved, true],
  ['a saved report without an amount', {}, {}, true],
])('%s', (_, report, stored, edited) => expect(isEdited(report, stored)).toBe(edited))
