import { expect, test } from 'vitest'
import { feeTotal, type TotalKind } from './feeRules'

const items = Object.entries({
  OilPrice: 30,
  RoadBridgePrice: '12.5',
  taxiFare: 20,
  OilSubsidy: 5,
  Achievements: 50,
  Accommodation: 100,
  refRoadBridgePrice: 40,
  RefundPrice: 9,
  returnDistance: 12,
  InTrafficPrice: '',
  LimitationFee: null,
}).map(([priceTypeCode, feeValue]) => ({ priceTypeCode, feeValue }))

test.each<[TotalKind, number | null, number]>([
  ['usual', 0, 197.5],
  ['usual', 1, 182.5],
  ['usual', null, 0],
  ['fetched', 0, 217.5],
  ['fetched', 1, 182.5],
  ['fetched', 2, 0],
  ['recordForm', 0, 197.5],
  ['recordForm', 1, 82.5],
])('the %s total in trip mode %s is %s', (kind, mode, total) => {
  expect(feeTotal(items, mode, kind)).toBe(total)
})

test.each([
  [[0.1, 0.2], 0.3],
  [[36.1, 20.2, 150], 206.3],
  [[1.125, 2], 3.125],
])('%j add up to %s', (values, total) => {
  const fees = values.map((feeValue) => ({ priceTypeCode: 'Achievements', feeValue }))
  expect(feeTotal(fees, 0, 'fetched')).toBe(total)
})
