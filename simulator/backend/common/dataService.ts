import { areaList } from '@vant/area-data'
import type { Feature } from '../feature'
import { modelsOf, seriesOf } from '../data/cars'
import { envelope } from '../envelope'

const rows = (list: Record<string, string>, begin = '') =>
  Object.entries(list)
    .filter(([code]) => code.startsWith(begin))
    .map(([Code, Name]) => ({ Code, Name }))

/** Cities without districts keep their towns one level deeper. */
const flatCities = ['441900', '442000', '460400', '620200']

function children(code: string) {
  if (code.endsWith('0000')) return rows(areaList.city_list, code.slice(0, 2))
  if (code.endsWith('00')) {
    const own = { Code: code.replace(/00$/, '98'), Name: `${areaList.city_list[code]}市辖区` }
    return flatCities.includes(code) ? [own] : [own, ...rows(areaList.county_list, code.slice(0, 4))]
  }
  return code.endsWith('98') ? rows(areaList.county_list, code.slice(0, 4)) : []
}

export default {
  service: 'data',
  controller(on) {
    on.get('basic/District/GetTopDistrict', {}, () => envelope(rows(areaList.province_list)))
    on.get('basic/District/GetDistrictByParentCode', { code: 'text' }, ({ given }) =>
      envelope(children(given.code)),
    )
    on.get('vehicle/Brand/GetChildListByParentId', { parentId: 'text' }, ({ given }) =>
      envelope(seriesOf(given.parentId)),
    )
    on.get('vehicle/Info/YearInfoListBySeriesID', { seriesId: 'text' }, ({ given }) =>
      envelope(modelsOf(given.seriesId)),
    )
  },
} satisfies Feature
