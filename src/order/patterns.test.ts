import { expect, it } from 'vitest'
import { isMobile, isPhone } from './patterns'

it('knows the ranges that are not given out', () => {
  const ranges = Array.from({ length: 70 }, (_, place) => 130 + place)
  expect(ranges.filter((range) => !isMobile(`${range}12345678`))).toEqual([
    142, 143, 154, 160, 161, 163, 164, 168, 169, 179, 194,
  ])
})

it.each(['1381234567', '138123456789', '+8613812345678', '138 1234 5678'])('%s is no mobile number', (text) =>
  expect(isMobile(text)).toBe(false),
)

it.each([
  ['010-12345678', true],
  ['0755-1234567', true],
  ['19412345678', true],
  ['01012345678', false],
  ['13812345678，010-12345678', false],
])('%s is a telephone number: %s', (text, does) => expect(isPhone(text)).toBe(does))
