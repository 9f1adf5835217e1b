import { describe, expect, it } from 'vitest'
import { dateColumns, wireText, type DateBounds } from './dateColumns'

const at = (text: string) => new Date(`${text}+08:00`)
const numbers = (text: string) => text.split(/\D/).map(Number)

describe('dateColumns', () => {
  it.each<[string, string, DateBounds, string, number[]]>([
    ['opens on the wanted time', '2026-12-28T14:30', { unit: 'minute' }, '2026-12-28T14:30', [0, 59]],
    [
      'keeps to the hours of a working day',
      '2026-12-28T20:30',
      { unit: 'hour', hours: [9, 17], min: at('2026-12-28T00:00:00') },
      '2026-12-28T17:00',
      [9, 17],
    ],
    ['keeps to the last day of the month', '2026-02-31T00:00', { unit: 'day' }, '2026-02-28T00:00', [1, 28]],
    [
      'begins at the earliest time',
      '2026-12-20T08:00',
      { unit: 'minute', min: at('2026-12-26T10:20:30') },
      '2026-12-26T10:20',
      [20, 59],
    ],
    [
      'begins in the next hour when this one has no step left',
      '2026-12-26T10:50',
      { unit: 'minute', min: at('2026-12-26T10:50:00'), step: 15 },
      '2026-12-26T11:00',
      [0, 45],
    ],
    [
      'ends at the latest time',
      '2027-01-05T20:00',
      { unit: 'hour', max: at('2026-12-28T09:30:00') },
      '2026-12-28T09:00',
      [0, 9],
    ],
    [
      'keeps the time on the earliest day',
      '2026-01-02T14:30',
      { unit: 'minute', min: at('2026-12-29T09:10:00') },
      '2026-12-29T14:30',
      [0, 59],
    ],
    [
      'keeps the hour on the latest day',
      '2027-12-30T10:00',
      { unit: 'hour', max: at('2027-01-02T17:00:00') },
      '2027-01-02T10:00',
      [0, 17],
    ],
    [
      'keeps the hour in a shorter month',
      '2026-02-31T14:30',
      { unit: 'minute' },
      '2026-02-28T14:30',
      [0, 59],
    ],
    ['reaches back to an old car', '2012-05-03T00:00', { unit: 'day' }, '2012-05-03T00:00', [1, 31]],
    [
      'reaches whatever is stored',
      '1950-05-03T00:00',
      { unit: 'day', stored: '1950-05-03T00:00:00' },
      '1950-05-03T00:00',
      [1, 31],
    ],
  ])('%s', (_, wanted, bounds, picked, [first, last]) => {
    const wheels = dateColumns(numbers(wanted), bounds)
    expect(wireText(wheels.picked)).toBe(`${picked}:00.000Z`)
    const smallest = wheels.columns[wheels.columns.length - 1]!
    expect([smallest[0]?.value, smallest[smallest.length - 1]?.value]).toEqual([first, last])
  })
})
