import { useCascaderAreaData } from '@vant/area-data'
import type { RegionRow } from './rules'

type Area = ReturnType<typeof useCascaderAreaData>[number]

const rowOf = ({ text, value, children }: Area): RegionRow => ({
  name: text,
  code: value,
  ...(children && { children: children.map(rowOf) }),
})

/** Provinces, cities and districts as the app knows them without asking, under the codes that orders carry. */
export const regionTree: readonly RegionRow[] = useCascaderAreaData().map(rowOf)
