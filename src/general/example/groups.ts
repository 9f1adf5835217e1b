import type { ResourceItem } from '@/api/resource'
import {
  attachmentsOf,
  itemSettings,
  remarkOf,
  unlimited,
  type AttachmentItem,
  type ItemSettings,
  type MapProperty,
  type RuleResult,
} from '@/api/rules'

interface Item extends AttachmentItem, ItemSettings {
  addImgLists: ResourceItem[]
}

/** The items that one rule requires, with the files that were added to try it out. */
export interface Group {
  actionLists: Item[]
  /** Absent until a rule has answered. */
  remark?: string | null
  /** The photos of a group without items. */
  addImgLists: ResourceItem[]
}

export const emptyGroup = (): Group => ({ actionLists: [], remark: undefined, addImgLists: [] })

export const hintOf = ({ remark = '未获取附件要求。' }: Group) => remark ?? ''

/** Sets the properties that are named after one of these fields; the others keep their values. */
export function fillIn(properties: MapProperty[], fields: Record<string, MapProperty['values']>) {
  for (const [name, value] of Object.entries(fields))
    for (const property of properties)
      if (!property.isScript && property.mapCode?.[0]?.trim() === name) property.values = value
}

const fresh = (item: AttachmentItem): Item => ({
  ...item,
  minNum: unlimited,
  maxNum: unlimited,
  ...itemSettings(item),
  addImgLists: [],
})

const withHint = (item: Item): Item => ({ ...item, remark: remarkOf(item) })

/**
 * The group of the fee or order after an answer. If that has only actions of other types than attachments, the items
 * stay, but not their files.
 */
export function answeredGroup(before: Group, result: RuleResult): Group {
  if (!result.actionResult) return emptyGroup()
  const { actionLists, remark } = attachmentsOf(result) ?? before
  return { ...before, remark, actionLists: (actionLists ?? []).map(fresh).map(withHint) }
}

/** The group of a device after an answer, in which the first action counts, whatever its type. */
export function answeredDevice({ addImgLists }: Group, { actionResult }: RuleResult): Group {
  if (!actionResult?.length) return emptyGroup()
  const { actionLists, remark } = actionResult[0].actionContent ?? {}
  return { addImgLists, remark, actionLists: (actionLists ?? []).map(fresh) }
}

/** The notice for the last item with too few files. */
export const lastShortage = (groups: [title: string, group: Group][]) =>
  groups
    .flatMap(([title, { actionLists }]) =>
      actionLists
        .filter(({ addImgLists, minNum = 0 }) => addImgLists.length < minNum)
        .map(({ name, minNum }) => `${title},${name},至少上传${minNum}张`),
    )
    .pop()
