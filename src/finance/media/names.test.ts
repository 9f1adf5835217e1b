import { expect, test } from 'vitest'
import { withModules } from '@/api/finance/orders'
import { FINANCE_OPDER_TYPE } from '../uploadContext'
import { newStamp } from './marks'
import { contextRules } from './photos'
import { clockText, variants } from './recordings'

const order = withModules({ basicModule: { financeInfo: { borrowerName: '张三' } } })

test.each([
  ['AFTERLOAD', 'QT_QT_BAFJ.jpg', /^其他_QT_备案附件\.jpg$/],
  ['BEFORELOAD', 'BAFJ_SPFJ.mp4', /^备案图片_视频附件\.mp4$/],
  ['APPOINTMENT', 'BAFJ_1.jpg', /^预约附件备案附件_1\.jpg$/],
  ['NEGOTIATION', '20240501_123456789.jpg', /^20240501123456张三\d{3}\.jpg$/],
] as const)('a photo for %s is named by its rules', (context, name, named) => {
  expect(contextRules[FINANCE_OPDER_TYPE[context]].rename(name, order)).toMatch(named)
})

test('a negotiation’s recording keeps its underscore', () => {
  expect(variants.negotiation.rename('20240501_123456789.mp3', order)).toMatch(
    /^20240501_123456张三\d{3}\.mp3$/,
  )
})

test('no stamp is given twice in one moment', () => {
  const now = new Date()
  expect(new Set(Array.from({ length: 200 }, () => newStamp(now))).size).toBe(200)
})

test('the clock doesn’t wrap its hours', () => {
  expect([3725, 360_000].map(clockText)).toEqual(['01:02:05', '100:00:00'])
})
