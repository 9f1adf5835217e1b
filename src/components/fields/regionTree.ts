import { useCascaderAreaData } from '@vant/area-data'
import { noArea, type Place, type Region } from './region'

export interface RegionNode {
  text: string
  value: string
  children?: RegionNode[]
}

const blank = (levels: number): RegionNode[] | undefined =>
  levels ? [{ text: '', value: '', children: blank(levels - 1) }] : undefined

/** Puts a row without a code in front of every column; behind it the deeper columns are blank. */
function withNone(nodes: RegionNode[] | undefined, none: string, below = 2): RegionNode[] | undefined {
  if (!nodes) return nodes
  const open = nodes.map((node) => ({ ...node, children: withNone(node.children, none, below - 1) }))
  return [{ text: none, value: '', children: blank(below) }, ...open]
}

/** Provinces, cities and districts as the app knows them without asking; `none` names the row for no choice. */
export const regionTree = (none?: string): RegionNode[] => {
  const tree: RegionNode[] = useCascaderAreaData()
  return (none && withNone(tree, none)) || tree
}

/** The districts of a region's city. */
export const areasIn = (tree: RegionNode[], { province, city }: Region): RegionNode[] =>
  tree.find(({ value }) => value === province.code)?.children?.find(({ value }) => value === city.code)
    ?.children ?? []

/** A row without a code is no choice, and has no name; only leaving the place open on purpose has one. */
export const placeOf = ({ text, value }: RegionNode): Place => ({
  code: value,
  name: value || text === noArea ? text : '',
})
