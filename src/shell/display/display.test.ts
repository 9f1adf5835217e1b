import { expect, it } from 'vitest'
import { codeText, codeTexts, formatDate, fromWire, minute, toWire, type CodeTable } from '.'
import * as wireTime from './wireTime'

const colours: CodeTable = [
  [0, '红'],
  ['2', '黄'],
  [3, '蓝'],
]

it('takes the number 2 and the text "2" for different codes', () => {
  expect(codeText(colours, '2')).toBe('黄')
  expect(codeText(colours, 2)).toBe('')
  expect(codeText(colours, 1, '请选择')).toBe('请选择')
  expect(codeText(colours, 0, '请选择')).toBe('红')
})

it('joins the texts of several codes in their own order', () => {
  expect(codeTexts(colours, [3, 99, 0])).toBe('蓝,红')
  expect(codeTexts(colours, null)).toBe('')
})

it.each([
  ['day', '2023-05-06'],
  ['minute', '2023-05-06 12:34'],
  ['shortMinute', '05-06 12:34'],
  ['wholeTime', '2023-05-06 12:34:56.789'],
  ['month', '2023-05'],
  ['hour', '2023-05-06 12'],
  ['second', '2023-05-06 12:34:56'],
] as const)("cuts a server's time to the %s", (form, text) => {
  expect(wireTime[form]('2023-05-06T12:34:56.789')).toBe(text)
  expect(wireTime[form]('')).toBe('请选择时间')
})

it('shows a day that has no leading zeros without a piece of its time', () =>
  expect(wireTime.day('2024-5-3T00:00:00')).toBe('2024-5-3'))

it('writes China time wherever the phone is, and reads it back', () => {
  const moment = new Date('2024-02-29T16:30:00Z')
  expect(toWire(moment)).toBe('2024-03-01T00:30:00.000Z')
  expect(toWire(moment, 'noZ')).toBe('2024-03-01T00:30:00.000')
  expect(toWire(moment, 'day')).toBe('2024-03-01')
  for (const text of [toWire(moment), '2024-03-01T00:30:00.1234567', '2024-03-01 00:30'])
    expect(fromWire(text)).toEqual(moment)
  expect(fromWire('2024-03-01')).toEqual(new Date('2024-02-29T16:00:00Z'))
  expect(fromWire('')).toBeUndefined()
  for (const value of [
    moment,
    +moment,
    moment.toISOString(),
    '2024-02-29T17:30:00+01:00',
    '2024-03-01T00:30:00',
  ])
    expect(formatDate(value, minute)).toBe('2024-03-01 00:30')
  expect(formatDate(undefined, minute)).toBe('请选择')
})
