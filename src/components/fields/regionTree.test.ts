import { expect, it } from 'vitest'
import { areasIn, placeOf, regionTree } from './regionTree'

const region = (province: string, city: string) => ({
  province: { code: province, name: '' },
  city: { code: city, name: '' },
  area: { code: '', name: '' },
})

it('begins every column with the row for no choice, and blanks the columns behind it', () => {
  const [none, beijing] = regionTree('请选择')
  const blank = { text: '', value: '' }
  expect(none).toEqual({ text: '请选择', value: '', children: [{ ...blank, children: [blank] }] })
  expect(beijing!.children![0]).toEqual({ text: '请选择', value: '', children: [blank] })
  expect(beijing!.children![1]!.children![0]).toEqual({ text: '请选择', value: '' })
  expect(regionTree('请选择')).toHaveLength(regionTree().length + 1)
})

it('finds the districts of a city; an unknown one has none', () => {
  const hangzhou = areasIn(regionTree('暂不选择'), region('330000', '330100'))
  expect(hangzhou.slice(0, 2).map(placeOf)).toEqual([
    { code: '', name: '暂不选择' },
    { code: '330102', name: '上城区' },
  ])
  expect(areasIn(regionTree(), region('330000', '999900'))).toEqual([])
  expect(placeOf({ text: '请选择', value: '' })).toEqual({ code: '', name: '' })
})
