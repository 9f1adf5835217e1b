import { expect, test } from 'vitest'
import { earliestVisit, visitTime } from './times'

test.each([
  ['14:29:10', '2024-05-03', '2024-05-03T14:29:10.000Z'],
  ['14:35:10', '2024-05-03', '2024-05-03T15:00:10.000Z'],
  ['21:59:10', '2024-05-03', '2024-05-03T22:00:10.000Z'],
  ['22:40:10', '2024-05-03', '2024-05-03T22:40:10.000Z'],
  ['14:35:10', '2024-05-04', '2024-05-04T00:00:00.000Z'],
])('opened at %s, a visit on %s is booked for %s', (now, picked, sent) => {
  const earliest = earliestVisit(new Date(`2024-05-03T${now}+08:00`))
  expect(visitTime(`${picked}T00:00:00.000Z`, earliest)).toBe(sent)
})
