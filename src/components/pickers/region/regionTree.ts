import { useCascaderAreaData } from '@vant/area-data'
import type { RegionRow } from './rules'

type Area = ReturnType<typeof useCascaderAreaData>[number]

const rowOf = ({ text, value, children }: Area): RegionRow => ({
  name: text,
  code: value,
  ...(children && { children: children.map(rowOf) }),
})

/** Provinces, cities and districts from the app's own table, without a request. Most orders carry the same codes. */
export const regionTree: readonly RegionRow[] = useCascaderAreaData().map(rowOf)
