import type { Place } from '../../fields/region'
import type { RegionSettings } from './settings'

/** A row of a column; its children fill the next column. */
export interface RegionRow extends Place {
  disabled?: boolean
  children?: RegionRow[]
}

type Rows = readonly RegionRow[]
/** A row of the first column, one of its children, and so on. */
export type Path = RegionRow[]

const levels = 3

/** A row without a code, with blank rows in the columns behind it. */
const noChoice = (name: string, level: number): RegionRow => ({
  name,
  code: '',
  ...(level < levels && { children: [noChoice('', level + 1)] }),
})

/** One picker's own copy of the tree, with its disabled regions and its rows for no choice. */
function copyOf(rows: Rows, settings: RegionSettings, level = 1): RegionRow[] {
  const copy = rows.map(({ name, code, children }) => ({
    name,
    code,
    ...(settings.disabledOptions.includes(code) && { disabled: true }),
    ...(children && { children: copyOf(children, settings, level + 1) }),
  }))
  return settings.openColumnsPlaceholder && copy.length
    ? [noChoice(settings.columnsPlaceholderText, level), ...copy]
    : copy
}

/** Cuts off what lies behind the last column. */
const narrowed = (rows: Rows, columns: number): RegionRow[] =>
  rows.map(({ children = [], ...row }) =>
    columns > 1 ? { ...row, children: narrowed(children, columns - 1) } : row,
  )

/** The way to the first row that fits; a row comes before its children, and they before its next neighbour. */
function pathTo(rows: Rows, fits: (row: RegionRow) => boolean): Path | undefined {
  for (const row of rows) {
    const below = fits(row) ? [] : pathTo(row.children ?? [], fits)
    if (below) return [row, ...below]
  }
}

const matching =
  (text: string) =>
  ({ name, code }: RegionRow) =>
    code === text || name.includes(text)

/** The way to the first region that has this code, or this text in its name. */
export const findPath = (rows: Rows, text: string) => pathTo(rows, matching(text))

/**
 * The tree with the order's own district in its city: without it, confirming the picker would choose another one. The
 * table lacks some districts, and has the towns of cities without districts under other codes.
 */
export function withOwnDistrict(tree: Rows, settings: RegionSettings): Rows {
  const { currentCode: code, currentName: name, otherwise } = settings
  if (!name || findPath(tree, code)) return tree
  const complete = (city: RegionRow): RegionRow => {
    if (city.code !== otherwise[0]) return city
    const others = city.children?.filter((district) => district.name !== name) ?? []
    return { ...city, children: [{ code, name }, ...others] }
  }
  return tree.map((province) => ({ ...province, children: province.children?.map(complete) }))
}

/** The first row of a list that matches; if none does, the match below the last row that has one. */
function lastMatch(rows: Rows, text: string): RegionRow | undefined {
  let found: RegionRow | undefined
  for (const row of rows) {
    if (matching(text)(row)) return row
    found = lastMatch(row.children ?? [], text) ?? found
  }
  return found
}

/** The rows of the first column, each with what follows from it. */
export function columnsFor(tree: Rows, settings: RegionSettings): RegionRow[] {
  const { showType, currentCode } = settings
  const provinces = copyOf(tree, settings)
  if (showType === 3) return provinces
  if (showType === 4) {
    const anchor = lastMatch(provinces, currentCode)
    return anchor ? (anchor.children ?? []) : provinces
  }
  const path = currentCode ? pathTo(provinces, ({ code }) => code === currentCode) : []
  if (!path) return []
  const above = path.slice(0, -1)
  const parent = showType === 1 ? above.pop() : above[0]
  return narrowed(parent?.children ?? provinces, showType)
}

/** The chosen row of each column: that of the path, beyond its end the first. A disabled row is never chosen. */
export function standing(rows: Rows | undefined, [wanted, ...further]: Path): Path {
  if (!rows) return []
  const place = wanted ? Math.max(rows.indexOf(wanted), 0) : 0
  const row = [...rows.slice(place), ...rows.slice(0, place).reverse()].find(({ disabled }) => !disabled)
  return row ? [row, ...standing(row.children, further)] : []
}

const mostHotCities = 12
const allOf = (rows: Rows): RegionRow[] => rows.flatMap((row) => [row, ...allOf(row.children ?? [])])

/** The regions that are named as popular, in the order of the tree. */
export function hotCities(tree: Rows, popular: string[]): Place[] {
  const wanted = popular.slice(0, mostHotCities)
  return allOf(tree).filter(({ name, code }) => wanted.includes(name) || wanted.includes(code))
}

/** The hot city to mark while these rows are chosen: one that is named like a row, the last column first. */
export const markedCity = (cities: Place[], shown: Place[]): Place | undefined =>
  shown.flatMap((row) => cities.filter(({ name }) => name === row.name)).pop()

const regionSuffix = /省|市|区|自治区|行政区|盟|市辖区|自治州|县|镇|旗|自治县/

/** The first pieces of an address, cut at words such as "省" and "市". A text with fewer than two is no address. */
export function addressPieces(text: string): string[] {
  const pieces = text.split(regionSuffix, levels).filter(Boolean)
  return pieces.length < 2 ? [] : pieces
}

/** Each piece is sought first within what the pieces before it have found: many cities have a "朝阳区". */
export const findAddress = (rows: Rows, pieces: string[]): Path =>
  pieces.reduce<Path>((found, piece) => {
    const within = findPath(found[found.length - 1]?.children ?? [], piece)
    return within ? [...found, ...within] : (findPath(rows, piece) ?? found)
  }, [])
