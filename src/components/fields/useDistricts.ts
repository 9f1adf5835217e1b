import { computed, ref, shallowRef } from 'vue'
import { getDistrictsOf, getProvinces, type District } from '@/api/districts'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { toast } from '@/shell/notice'
import { serviceFailed } from '../pickers/texts'
import { noArea, type Place, type Region } from './region'

/** Cities without districts: the servers list a single district for the whole city, with its towns below. */
const citiesWithoutDistricts = ['东莞市市辖区', '中山市市辖区', '儋州市市辖区', '嘉峪关市市辖区']
const wholeCity = '市辖区'

/** The districts of a city as people know them: without the entry "市辖区"; in a city without districts, its towns. */
async function knownAreas(areas: District[]): Promise<District[]> {
  const first = areas[0]
  if (first && citiesWithoutDistricts.some((name) => first.Name.includes(name)))
    return getDistrictsOf(first.Code)
  return areas.filter(({ Name }) => !Name.includes(wholeCity))
}

export interface DistrictOptions {
  /** Only the district may change; province and city stay. */
  areaOnly?: boolean
  /** Offers to leave the district open. */
  openArea?: boolean
  /** The notices when a level is empty; for the district, `area` on opening and `otherArea` after another choice. */
  missing?: { province?: string; city?: string; area?: string; otherArea?: string }
  /**
   * Which notices of a failure begin with an apology (`serviceFailed`). By default not those for a column that is
   * loaded right after another; with `opening` these, too, while the picker opens; with `always` all.
   */
  apologises?: 'opening' | 'always'
}

/** The columns of a district picker, loaded level by level; the newest choice counts. */
export function useDistricts(options: () => DistrictOptions) {
  const columns = shallowRef<District[][]>([])
  /** The code chosen in each column. */
  const picked = ref<string[]>([])
  const loading = ref(false)
  const failed = ref(false)
  /** The codes of the stored province and city. */
  let stored: string[] = []

  const newest = latest((answer: Promise<District[]>) => answer)

  async function placesOf(level: number) {
    if (level === 0) return getProvinces()
    const parent = picked.value[level - 1]
    return parent ? getDistrictsOf(parent) : []
  }

  async function offeredAreas(listed: District[]) {
    const areas = await knownAreas(listed)
    return areas.length && options().openArea ? [{ Code: '', Name: noArea }, ...areas] : areas
  }

  function tellMissing(level: number, opening: boolean) {
    const { province, city, area, otherArea } = options().missing ?? {}
    toast([province, city, opening ? area : otherArea][level] ?? '')
  }

  /** Fills the columns from a level on, each with the wanted place chosen or the first. */
  async function fill(from: number, wanted?: string[]) {
    loading.value = true
    failed.value = false
    columns.value = columns.value.map((column, level) => (level < from ? column : []))
    picked.value = picked.value.slice(0, from)
    const { apologises } = options()
    const alwaysApologises = apologises === 'always' || (apologises === 'opening' && !!wanted)
    let apology = ''
    try {
      for (let level = from; level < 3; level++) {
        apology = level === from || alwaysApologises ? serviceFailed : ''
        const listed = await newest(placesOf(level))
        // The towns of a city without districts need another request, whose failure always gets the apology.
        apology = serviceFailed
        const places = level === 2 ? await newest(offeredAreas(listed)) : listed
        const chosen = places.find(({ Code }) => Code === wanted?.[level]) ?? places[0]
        columns.value = Object.assign([...columns.value], { [level]: places })
        picked.value = [...picked.value, chosen?.Code ?? '']
        if (places.length) continue
        tellMissing(level, !!wanted)
        break
      }
    } catch (failure) {
      failed.value = true
      failureToast(apology)(failure)
    }
    loading.value = false
  }

  function open({ province, city, area }: Region) {
    stored = [province.code, city.code]
    const fixed = options().areaOnly ? [province, city] : []
    columns.value = [0, 1, 2].map((level) =>
      fixed.slice(level, level + 1).map(({ code, name }) => ({ Code: code, Name: name })),
    )
    picked.value = fixed.map(({ code }) => code)
    return fill(fixed.length, [province.code, city.code, area.code])
  }

  /**
   * The chosen region; undefined when there is nothing to choose. After a failed request only another province or city
   * than the stored one counts, without what lies below it: anything else would only shorten the stored region.
   */
  const region = computed<Region | undefined>(() => {
    const [province, city, area] = [0, 1, 2].map((level): Place => {
      const place = columns.value[level]?.find(({ Code }) => Code === picked.value[level])
      return { code: place?.Code ?? '', name: place?.Name ?? '' }
    })
    const isEmpty = failed.value
      ? [province!, city!].every(({ code }, level) => !code || code === stored[level])
      : !columns.value[options().areaOnly ? 2 : 0]?.length
    return isEmpty ? undefined : { province: province!, city: city!, area: area! }
  })

  return { columns, picked, loading, failed, region, open, fill }
}
