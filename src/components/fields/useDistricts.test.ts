import { beforeEach, describe, expect, it, vi } from 'vitest'
import * as api from '@/api/districts'
import { ApiFailure } from '@/shell/http'
import { toast } from '@/shell/notice'
import { useDistricts, type DistrictOptions } from './useDistricts'

vi.mock('@/shell/notice', () => ({ toast: vi.fn() }))
vi.mock('@/api/districts')

const tree: Record<string, string[]> = {
  '': ['浙江省', '广东省', '海南省'],
  浙江省: ['杭州市', '宁波市'],
  杭州市: ['杭州市市辖区', '上城区', '滨江区'],
  宁波市: ['海曙区'],
  广东省: ['东莞市'],
  东莞市: ['东莞市市辖区'],
  东莞市市辖区: ['莞城街道', '虎门镇'],
}
const under = async (name: string) => (tree[name] ?? []).map((Name) => ({ Code: Name, Name }))
const region = (province = '', city = '', area = '') => ({
  province: { code: province, name: province },
  city: { code: city, name: city },
  area: { code: area, name: area },
})
const opened = async (place = region(), options: DistrictOptions = {}) => {
  const districts = useDistricts(() => options)
  await districts.open(place)
  return districts
}
const refusal = new ApiFailure('', { status: 400, headers: new Headers(), data: ['系统繁忙'] })
const names = (columns: { Name: string }[][]) => columns.map((column) => column.map(({ Name }) => Name))

beforeEach(() => {
  vi.clearAllMocks()
  vi.mocked(api.getProvinces).mockImplementation(() => under(''))
  vi.mocked(api.getDistrictsOf).mockImplementation(under)
})

describe('useDistricts', () => {
  it.each([
    [
      'drops 市辖区 and finds the stored district',
      region('浙江省', '杭州市', '滨江区'),
      ['上城区', '滨江区'],
    ],
    [
      'shows the towns of a city without districts',
      region('广东省', '东莞市', '虎门镇'),
      ['莞城街道', '虎门镇'],
    ],
  ])('%s', async (_, place, areas) => {
    const districts = await opened(place)
    expect(names(districts.columns.value)[2]).toEqual(areas)
    expect(districts.region.value).toEqual(place)
  })

  it('starts at the first place, and may leave the district open', async () => {
    const { region: chosen, columns } = await opened(region(), { openArea: true })
    expect(chosen.value).toEqual({ ...region('浙江省', '杭州市'), area: { code: '', name: '暂不选择' } })
    expect(names(columns.value)[2]).toEqual(['暂不选择', '上城区', '滨江区'])
  })

  it('keeps province and city when only the district may change', async () => {
    const { region: chosen } = await opened(region('浙江省', '宁波市', '旧区'), { areaOnly: true })
    expect(chosen.value).toEqual(region('浙江省', '宁波市', '海曙区'))
    expect(api.getProvinces).not.toHaveBeenCalled()
  })

  it('leaves the levels below an empty one without a place', async () => {
    const { region: chosen } = await opened(region('海南省'), { missing: { city: '没有市', area: '没有区' } })
    expect(chosen.value).toEqual(region('海南省'))
    expect(vi.mocked(toast).mock.calls).toEqual([['没有市']])
  })

  it('gives nothing in place of a stored region when places cannot be had', async () => {
    vi.mocked(api.getDistrictsOf).mockRejectedValue(new ApiFailure(''))
    const { region: chosen, loading } = await opened(region('浙江省', '杭州市', '滨江区'))
    expect([chosen.value, loading.value]).toEqual([undefined, false])
    vi.mocked(api.getDistrictsOf).mockResolvedValue([])
    expect((await opened(region('浙江省', '杭州市'), { areaOnly: true })).region.value).toBeUndefined()
  })

  it('gives another province or city without the places below it when these cannot be had', async () => {
    const districts = await opened(region('浙江省', '杭州市', '滨江区'))
    vi.mocked(api.getDistrictsOf).mockRejectedValue(new ApiFailure(''))
    const turnTo = (...places: string[]) => {
      districts.picked.value = places
      return districts.fill(places.length)
    }
    await turnTo('浙江省', '宁波市')
    expect(districts.region.value).toEqual(region('浙江省', '宁波市'))
    await turnTo('浙江省', '杭州市')
    expect(districts.region.value).toBeUndefined()
    await turnTo('广东省')
    expect(districts.region.value).toEqual(region('广东省'))
  })

  it.each([
    ['', undefined, true],
    ['广东省', undefined, false],
    ['东莞市', undefined, false],
    ['东莞市市辖区', undefined, true],
    ['东莞市', 'opening', true],
  ] as const)(
    'tells of a failure below "%s" on opening (%s), apologising: %s',
    async (code, apologises, does) => {
      const find = (name: string) => (name === code ? Promise.reject(refusal) : under(name))
      vi.mocked(api.getProvinces).mockImplementation(() => find(''))
      vi.mocked(api.getDistrictsOf).mockImplementation(find)
      await opened(region('广东省', '东莞市'), { apologises })
      expect(vi.mocked(toast).mock.calls).toEqual([[does ? '接口异常,请稍后再试,系统繁忙' : '系统繁忙']])
    },
  )

  it('shows the districts of the city chosen last, whatever answers last', async () => {
    const districts = await opened(region('浙江省', '杭州市'))
    const late = new Promise((resolve) => setTimeout(resolve, 20))
    vi.mocked(api.getDistrictsOf).mockImplementation(async (code) => {
      if (code === '杭州市') await late
      return under(code)
    })
    districts.picked.value = ['浙江省', '杭州市', '']
    void districts.fill(2)
    districts.picked.value = ['浙江省', '宁波市', '']
    await districts.fill(2)
    await late
    expect(districts.region.value).toEqual(region('浙江省', '宁波市', '海曙区'))
  })
})
