import { computed, type WritableComputedRef } from 'vue'

export interface Place {
  code: string
  name: string
}

/** A province, a city in it and a district in that; a level that was not chosen has empty texts. */
export interface Region {
  province: Place
  city: Place
  area: Place
}

/** The name of the entry with which the user leaves the district open; it has no code. */
export const noArea = '暂不选择'

export const regionText = ({ province, city, area }: Region) =>
  [province, city, area].map(({ name }) => (name === noArea ? '' : name)).join('')

/** A picker's row without a code stands for no choice, so its name is dropped; only `noArea` is kept. */
const placeOf = ({ code, name }: Place): Place => ({ code, name: code || name === noArea ? name : '' })

/** The region after a choice in a picker. A single row is the district; province and city then stay as before. */
export function pickedRegion(before: Region, rows: Place[]): Region {
  const nowhere = { code: '', name: '' }
  const [first = nowhere, city = nowhere, area = nowhere] = rows.map(placeOf)
  return rows.length === 1 ? { ...before, area: first } : { province: first, city, area }
}

const levels = { province: 'pro', city: 'city', area: 'area' } as const
const places = Object.entries(levels) as [keyof Region, string][]

export const isSameRegion = (one: Region, other: Region) =>
  places.every(([level]) => one[level].code === other[level].code)

type Texts = Record<string, string | null | undefined>

/** Records spell their places proCode, proName, cityCode …, or returnProCode … behind a prefix. */
const keysOf = (prefix: string, short: string) => {
  const stem = prefix ? prefix + short[0]!.toUpperCase() + short.slice(1) : short
  return { code: `${stem}Code`, name: `${stem}Name` }
}

type PlaceField = `${'pro' | 'city' | 'area'}${'Code' | 'Name'}`

/** The six place fields of a record, to be put into another. */
export function placeFields<Given extends Partial<Record<PlaceField, unknown>>>(
  record: Given,
): Pick<Given, PlaceField> {
  const { proCode, proName, cityCode, cityName, areaCode, areaName } = record
  return { proCode, proName, cityCode, cityName, areaCode, areaName }
}

/** The six place fields of a record as one value, for `v-model`. */
export function useRegion(record: () => object | null | undefined, prefix = ''): WritableComputedRef<Region> {
  return computed({
    get() {
      const texts = (record() ?? {}) as Texts
      return Object.fromEntries(
        places.map(([level, short]) => {
          const { code, name } = keysOf(prefix, short)
          return [level, { code: texts[code] ?? '', name: texts[name] ?? '' }]
        }),
      ) as unknown as Region
    },
    set(region) {
      const texts = record() as Texts | null | undefined
      if (!texts) return
      for (const [level, short] of places) {
        const { code, name } = keysOf(prefix, short)
        texts[code] = region[level].code
        texts[name] = region[level].name
      }
    },
  })
}
