import { describe, expect, it } from 'vitest'
import { pickedRegion } from '../../fields/region'
import { regionTree } from './regionTree'
import {
  addressPieces,
  columnsFor,
  findAddress,
  findPath,
  hotCities,
  markedCity,
  standing,
  type RegionRow,
} from './rules'
import { regionSettings, type RegionSettings } from './settings'
import { useRegionColumns } from './useRegionColumns'

const row = (code: string, name: string, children?: RegionRow[]): RegionRow => ({
  code,
  name,
  ...(children && { children }),
})
const tree = [
  row('1', '甲省', [row('11', '甲市', [row('111', '东区'), row('112', '西区')]), row('12', '乙山市', [])]),
  row('2', '乙省', [row('21', '丙市', [row('211', '东区'), row('212', '南区')])]),
]
const columns = (given: Partial<RegionSettings>) => columnsFor(tree, regionSettings(given))
const outline = (rows: RegionRow[]): string =>
  rows.map(({ name, children }) => (name || '_') + (children ? `(${outline(children)})` : '')).join(' ')
const codes = (path?: { code: string }[]) => path?.map(({ code }) => code).join(' ')

describe('the columns', () => {
  it.each([
    [1, '', '甲省 乙省'],
    [1, '2', '甲省 乙省'],
    [1, '12', '甲市 乙山市'],
    [1, '212', '东区 南区'],
    [1, '9', ''],
    [2, '', '甲省(甲市 乙山市) 乙省(丙市)'],
    [2, '1', '甲省(甲市 乙山市) 乙省(丙市)'],
    [2, '21', '丙市(东区 南区)'],
    [2, '112', '甲市(东区 西区) 乙山市()'],
    [2, '9', ''],
    [3, '9', outline(tree)],
    [4, '2', '丙市(东区 南区)'],
    [4, '11', '东区 西区'],
    [4, '乙', '丙市(东区 南区)'],
    [4, '9', outline(tree)],
  ] as const)('of type %i around "%s" are %s', (showType, currentCode, shown) =>
    expect(outline(columns({ showType, currentCode }))).toBe(shown),
  )

  it.each([
    [3, '', '无(_(_)) 甲省(无(_) 甲市(无 东区 西区) 乙山市()) 乙省(无(_) 丙市(无 东区 南区))'],
    [1, '111', '无 东区 西区'],
    [2, '', '无(_) 甲省(无 甲市 乙山市) 乙省(无 丙市)'],
    [4, '21', '无 东区 南区'],
  ] as const)('of type %i around "%s" begin with one row for no choice', (showType, currentCode, shown) =>
    expect(
      outline(columns({ showType, currentCode, openColumnsPlaceholder: true, columnsPlaceholderText: '无' })),
    ).toBe(shown),
  )

  it.each([
    [[], '2', '2 21 211'],
    [['111'], '11', '1 11 112'],
    [['212'], '212', '2 21 211'],
    [['1'], '112', '2 21 211'],
  ])('without %j stand for "%s" on %s', (disabledOptions, text, chosen) => {
    const rows = columns({ disabledOptions })
    expect(codes(standing(rows, findPath(rows, text)!))).toBe(chosen)
  })
})

it.each([
  ['212', '2 21 212'],
  ['乙', '1 12'],
  ['甲', '1'],
  ['', '1'],
  ['丁', undefined],
])('the search for "%s" leads to %s', (text, path) => expect(codes(findPath(tree, text))).toBe(path))

describe('a district that the table lacks', () => {
  const unknown = { currentCode: '441900003', otherwise: ['441900', '440000'] }

  it.each([
    ['东城街道', '441900003'],
    ['没有的镇', '441900003'],
    ['', '441901'],
  ])('stays chosen if it has a name (%s), or else its city does', (currentName, chosen) => {
    const { rows, codes } = useRegionColumns(regionSettings({ ...unknown, currentName }))
    expect(codes.value).toEqual(['440000', '441900', chosen])
    const towns = findPath(rows, '441900')![1]!.children!
    expect(towns.filter(({ name }) => name === '东城街道')).toHaveLength(1)
  })

  it('has the other districts of its city for neighbours', () => {
    const settings = regionSettings({ ...unknown, currentName: '东城街道', showType: 1 })
    const { rows, codes } = useRegionColumns(settings)
    expect([rows[1]!.name, codes.value]).toEqual(['中堂镇', ['441900003']])
  })
})

it('takes twelve hot cities by name or code, and marks the last that the columns show', () => {
  const cities = hotCities(tree, ['乙山市', '11', '西区', ...Array<string>(9).fill('丁市'), '丙市'])
  expect(codes(cities)).toBe('11 112 12')
  expect(markedCity(cities, findPath(tree, '111')!)?.code).toBe('11')
  expect(markedCity(cities, findPath(tree, '112')!)?.code).toBe('112')
  expect(markedCity(cities, findPath(tree, '21')!)).toBeUndefined()
})

it.each([
  ['浙江省杭州市滨江区江南大道3688号', '330000 330100 330108'],
  ['吉林省长春市朝阳区前进大街', '220000 220100 220104'],
  ['山东省济南市市中区经七路', '370000 370100'],
  ['广西壮族自治区南宁市青秀区', '450000 450100 450103'],
  ['北京市朝阳区建国路88号', '110000 110100 110105'],
  ['杭州市', ''],
  ['明天下午三点', ''],
])('the copied text %s leads to "%s"', (text, path) =>
  expect(codes(findAddress(regionTree, addressPieces(text)))).toBe(path),
)

it('writes a single column as the district, and a row for no choice without its name', () => {
  const [province, city, area] = findPath(tree, '111')!.map(({ code, name }) => ({ code, name }))
  const before = { province: province!, city: city!, area: area! }
  const [open, nowhere] = [row('', '暂不选择'), row('', '')]
  expect(pickedRegion(before, [open])).toEqual({ province, city, area: open })
  expect(pickedRegion(before, [province!, row('', '请选择'), nowhere])).toEqual({
    province,
    city: nowhere,
    area: nowhere,
  })
})
