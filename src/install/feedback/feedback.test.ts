import { expect, it } from 'vitest'
import { anotherVisit, closing, newDate, reasonsFor, waiting, type Result } from './results'
import { withoutSymbols } from './withoutSymbols'

it.each<[string, string, Result, string]>([
  ['0101', 'C1', newDate, 'Install-AppointFail'],
  ['0101', 'C1', anotherVisit, 'Install-AppointFail'],
  ['0102', 'C1', closing, 'Overhaul-QueryClose'],
  ['0103', 'C1', waiting, 'Dismantle-WaitNotice'],
  ['0104', 'C1', newDate, 'Common-AppointFail'],
  ['6102', config.MSCUSTOMERID, closing, 'CloseReasonMS'],
  ['6102', config.MSCUSTOMERID, waiting, 'Common-WaitNotice'],
])('an order %s of %s has for result %d the reasons %s', (orderType, customerId, result, code) => {
  expect(reasonsFor({ id: 'WO-1', orderType, customerId }, result)).toBe(code)
})

it.each([
  ['客户出差😀①', '客户出差'],
  ['1️⃣号楼 3⃣ *️⃣', '号楼  '],
  ['已确认✔️→周一©', '已确认周一'],
  ['❤️‍🔥👨‍👩‍👧', ''],
  ['苏E7K2M9，“周一”（上午）10:30～11:00。', '苏E7K2M9，“周一”（上午）10:30～11:00。'],
])('%s is kept as "%s"', (typed, kept) => {
  expect(withoutSymbols(typed)).toBe(kept)
})
