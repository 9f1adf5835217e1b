import { expect, test } from 'vitest'
import { choices, noFilters } from './filters'
import { areaLabel } from './marks'

const area = {
  proName: '广东省',
  proCode: '44',
  cityName: '深圳市',
  cityCode: '4403',
  areaName: '南山区',
  areaCode: '440305',
  count: 3,
}
const none = { proCode: null, cityCode: null, areaCode: null }

test.each([
  [0, 0, '深圳市', '广东省：3单', '广东省 (3)', { proCode: '44' }],
  [1, 2, '深圳市', '深圳市：3单( 超：2)', '深圳市 (3)', { cityCode: '4403' }],
  [2, null, '南山区', '南山区：3单', '南山区 (3)', { areaCode: '440305' }],
])('an area in mode %i', (mode, overTimeCount, place, text, title, code) => {
  expect(areaLabel({ ...area, overTimeCount }, mode)).toEqual({
    place,
    text,
    title,
    codes: { ...none, ...code },
  })
})

test('the filter bar names what is chosen, subjects once they are known', () => {
  const filters = {
    ...noFilters(['S1', 'S9']),
    requiredTimeType: [2, 1],
    appointTimeType: [4],
    serviceName: '张',
  }
  expect(choices(filters, { subjects: [], types: [] })).toEqual({
    时间: '明天,今天,未规划',
    科目: '',
    类型: '',
    更多: '张',
  })
  expect(choices(filters, { subjects: [{ text: '盘点', value: 'S1' }], types: [] }).科目).toBe('盘点,S9')
})
