import { expect, it } from 'vitest'
import { finishedNumber, numberText, type NumberLimits } from './numberText'

it.each<[string, NumberLimits, string]>([
  ['abc', {}, ''],
  ['约12.345元', {}, '12.345'],
  ['12.345', { decimals: 2 }, '12.34'],
  ['12.', { decimals: 2 }, '12.'],
  ['1。5', { decimals: 1 }, '1.5'],
  ['1.2.3', { decimals: 2 }, '1.2'],
  ['￥1,234,567.50元', { decimals: 2 }, '1234567.50'],
  ['１２．５', {}, '12.5'],
  ['1 234 567.50', { decimals: 2 }, '1234567.50'],
  ['1\u00a0234.50', { decimals: 2 }, '1234.50'],
  ['12，5', {}, '12.5'],
  ['12，', {}, '12.'],
  ['1,', {}, '1'],
  ['还款 3 笔 1234.50元', {}, '3'],
  ['3 1234.50', {}, '3'],
  ['2026 500', {}, '2026'],
  ['1.5 200', {}, '1.5'],
  ['.50', { decimals: 2 }, '.50'],
  ['-.50', { min: -10 }, '-.50'],
  ['本月还款。1234.50元', { decimals: 2 }, '1234.50'],
  ['.', { decimals: 2 }, '0.'],
  ['12.5', { decimals: 0 }, '12.'],
  ['-5', {}, '5'],
  ['-5', { min: 0 }, ''],
  ['-5', { min: -10 }, '-5'],
  ['1', { min: 10 }, '1'],
  ['100000', { max: 99999 }, '99999'],
])('keeps of the typed %j with %j: %j', (typed, limits, kept) => {
  expect(numberText(typed, limits)).toBe(kept)
})

it.each<[string, NumberLimits, string]>([
  ['12.', {}, '12'],
  ['-', { min: -10 }, ''],
  ['.50', {}, '0.50'],
  ['1', { min: 10 }, '10'],
  ['', { min: 10 }, ''],
])('finishes %j with %j as %j', (typed, limits, kept) => {
  expect(finishedNumber(typed, limits)).toBe(kept)
})
