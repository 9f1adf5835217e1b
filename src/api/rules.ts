import { $api } from '@/shell/http'
import { parseJson } from '@/shell/util/parseJson'

/** An order's field that decides which rules apply: the paths where the record may hold it, and its value once read. */
export interface MapProperty {
  mapCode?: (string | null)[] | null
  values?: string | number | null
  /** The service works the value out itself. */
  isScript?: boolean | null
}

/** A kind of file that may be added: its name, such as "图片", and its extensions. */
export interface AllowedFileType {
  TypeName: string
  ExtName: string
}

/** One thing that a rule wants to be photographed or attached. */
export interface AttachmentItem {
  name: string
  remark?: string | null
  newRemark?: string | null
  /** 0: `remark` counts, 1: `newRemark`. */
  remarkFrom?: number | null
  /** How many files of which kinds, as JSON text. ("resoure" is the service's spelling.) */
  resoureJson?: string | null
  /** The required count in the rule's own words. */
  resourceNumStr?: string | null
  /** The example picture. */
  url?: string | null
  waterMark?: boolean | null
  onlyTakePhoto?: boolean | null
}

export const remarkOf = ({ remarkFrom, newRemark, remark }: AttachmentItem) =>
  remarkFrom === 1 ? newRemark : remark

export interface RuleContent {
  actionLists?: AttachmentItem[] | null
  remark?: string | null
}

interface RuleAction {
  actionType: string
  actionContent?: RuleContent | null
}

export interface RuleResult {
  ruleTypeCode: string
  ruleName?: string | null
  actionResult?: RuleAction[] | null
  /** Why the rule gave nothing. */
  exceptionMsg?: string | null
}

export const attachmentsOf = ({ actionResult }: RuleResult) =>
  actionResult?.find(({ actionType }) => actionType === 'Attachment')?.actionContent

export const getMapPropertyInfos = (orgCode: string) =>
  $api.get<MapProperty[] | null>(`${config.ENCLOSURERULES_BASEURL}GeneralRule/GetMapPropertyInfos`, {
    orgCode,
    suitFunctionCode: config.SUITCODE,
    mapSuitCode: config.MAPSUITCODE,
  })

export const getExecuteResultByRules = (
  orgCode: string,
  ruleTypeCode: string,
  propertyMapInfo: MapProperty[],
) =>
  $api.post<RuleResult[] | null>(`${config.ENCLOSURERULES_BASEURL}GeneralRule/GetExecuteResultByRules`, {
    orgCode,
    customTypes: '',
    ruleTypeCode,
    propertyMapInfo,
  })

export interface ItemSettings {
  minNum?: number
  maxNum?: number
  ResourceType?: AllowedFileType[]
}

/** The service's number for "no limit", in `minNum` as in `maxNum`. */
export const unlimited = 99999

interface WireSettings {
  ResourceNum?: { MinNum?: number | null; MaxNum?: number | null } | null
  ResourceType?: AllowedFileType[] | null
}

/** How many files an item takes, and which; nothing when its settings can't be read. */
export function itemSettings({ resoureJson }: AttachmentItem): ItemSettings | undefined {
  if (!resoureJson) return { minNum: unlimited, maxNum: unlimited }
  const wire = parseJson<WireSettings | undefined>(resoureJson, undefined)
  if (!wire) return undefined
  const { ResourceNum, ResourceType } = wire
  return {
    ...(ResourceNum && { minNum: ResourceNum.MinNum ?? undefined, maxNum: ResourceNum.MaxNum ?? undefined }),
    ...(ResourceType?.length && { ResourceType }),
  }
}

/** An item whose settings have been read. Its files carry its name as their `resourceName`. */
export interface RuleItem extends AttachmentItem, ItemSettings {
  resourceName: string
}
