import { expect, it } from 'vitest'
import { waterMarkText } from './watermark'

it.each([
  ['测试员', 'zhangsan007', new Date(2024, 2, 5), '测试员007-2024-03-5'],
  ['林涛', 'fw', new Date(2024, 10, 12), '林涛fw-2024-11-12'],
])('marks the page of %s (%s)', (displayName, userName, today, text) => {
  expect(waterMarkText(displayName, userName, today)).toBe(text)
})
