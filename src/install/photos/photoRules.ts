import type { ResourceRule } from '@/api/configuration'
import type { OrderRecord } from '@/api/install/orderRecord'
import type { ResourceItem } from '@/api/resource'
import type { AllowedFileType } from '@/api/rules'
import { parseJson } from '@/shell/util/parseJson'

/** The kind of file that a rule asks for: "图片", "视频" or another. */
export function kindWanted({ resourceType }: ResourceRule): string {
  const types = parseJson<AllowedFileType[] | null>(resourceType, null)
  return (Array.isArray(types) && types[0]?.TypeName) || '图片'
}

export const nameOf = ({ accessoryName, name }: ResourceRule) => accessoryName || name || ''

/** A photo belongs to the rule that has its name. */
export const belongsTo =
  (rule: ResourceRule) =>
  ({ resourceName }: ResourceItem) =>
    resourceName === nameOf(rule)

/** The first rule without a photo of its own. */
export const unmetRule = (rules: ResourceRule[], photos: ResourceItem[] | null | undefined) =>
  rules.find((rule) => !photos?.some(belongsTo(rule)))

/** For forms that count only: a photo of anything makes up for a missing one. */
export const hasFewerThanRules = (rules: ResourceRule[], photos: ResourceItem[] | null | undefined) =>
  rules.length > (photos?.length ?? 0)

/** Kinds of business for which a client may want other photos. */
const businessTypes = ['CYC', 'SYC']
export const businessType = ({ workOrderTagInfo }: OrderRecord) =>
  workOrderTagInfo?.find(({ typeCode }) => businessTypes.includes(typeCode ?? ''))?.typeCode ?? ''
