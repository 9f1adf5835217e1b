import { expect, it } from 'vitest'
import { knownNumber, phonePieces, type Piece } from './phonePieces'

const written = (pieces: Piece[]) =>
  pieces.map(({ text, number }) => (number ? `[${text}|${number}]` : text)).join('')

it.each([
  ['车主13812345678，转13812345678', '车主[13812345678|13812345678]，转[13812345678|13812345678]'],
  ['8613812345678', '[8613812345678|8613812345678]'],
  ['单号138123456789', '单号138123456789'],
  ['总机0571-88886666-102。', '总机[0571-88886666-102|057188886666-102]。'],
  ['021-88886666或02188886666', '[021-88886666|02188886666]或[02188886666|02188886666]'],
  ['公司075512345678', '公司[075512345678|075512345678]'],
  ['<b>提前</b>电话', '<b>提前</b>电话'],
  ['', ''],
])('finds the numbers in %j', (text, pieces) => {
  expect(written(phonePieces(text))).toBe(pieces)
})

it('makes only the known number a link', () => {
  expect(written(knownNumber('王五 8123456（家13812345678）', '8123456'))).toBe(
    '王五 [8123456|8123456]（家13812345678）',
  )
  expect(written(knownNumber('王五', '8123456'))).toBe('王五')
})
