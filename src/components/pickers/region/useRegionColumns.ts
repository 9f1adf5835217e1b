import { computed, ref } from 'vue'
import { offerCopiedAddress } from './copiedAddress'
import { regionTree } from './regionTree'
import {
  columnsFor,
  findAddress,
  findPath,
  hotCities,
  markedCity,
  standing,
  withOwnDistrict,
  type Path,
} from './rules'
import type { RegionSettings } from './settings'

/** One picker's columns, where they stand, and the ways to move them. */
export function useRegionColumns(settings: RegionSettings) {
  const rows = columnsFor(withOwnDistrict(regionTree, settings), settings)
  const cities = hotCities(regionTree, settings.popularCityList)

  /** The code of the chosen row of each column. */
  const codes = ref<string[]>([])
  const chosen = computed(() =>
    codes.value.reduce<Path>((path, code, column) => {
      const row = (column ? path[column - 1]?.children : rows)?.find((one) => one.code === code)
      return row ? [...path, row] : path
    }, []),
  )
  const marked = computed(() => markedCity(cities, chosen.value))

  const moveTo = (path: Path) => (codes.value = standing(rows, path).map(({ code }) => code))

  /** Without a match nothing moves. */
  function search(text: string) {
    const path = findPath(rows, text)
    if (path) moveTo(path)
  }

  async function takeCopiedAddress() {
    const path = findAddress(rows, await offerCopiedAddress())
    if (path.length) moveTo(path)
  }

  const wanted = [settings.currentCode, ...settings.otherwise]
  moveTo(wanted.map((code) => findPath(rows, code)).find(Boolean) ?? [])
  if (settings.openClipboardFunction) void takeCopiedAddress()

  return { rows, codes, cities, marked, search }
}
