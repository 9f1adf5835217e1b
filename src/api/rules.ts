import { $api } from '@/shell/http'
import { parseJson } from '@/shell/util/parseJson'
import type { ResourceItem } from './resource'

/** A field of an order by which the rules choose; paths that may hold it, and its value once it has been read. */
export interface MapProperty {
  mapCode?: string[]
  values?: string
}

/** A kind of file that may be added: its word and its extensions. */
export interface AllowedFileType {
  TypeName: string
  ExtName: string
}

/** One thing that a rule wants to be photographed or attached. */
export interface AttachmentItem {
  name: string
  remark?: string
  newRemark?: string
  /** 1: the new remark counts. */
  remarkFrom?: number
  /** Counts and kinds as JSON text. (The service's spelling.) */
  resoureJson?: string
  /** The required count in the rule's own words. */
  resourceNumStr?: string
  /** The example picture. */
  url?: string
  waterMark?: boolean
  onlyTakePhoto?: boolean
}

interface RuleAction {
  actionType: string
  actionContent?: { actionLists?: AttachmentItem[]; remark?: string }
}

export interface RuleResult {
  ruleTypeCode: string
  ruleName?: string
  actionResult?: RuleAction[]
}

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

/** The service's way to say that there is no limit, upwards or downwards. */
export const unlimited = 99999

interface WireSettings {
  ResourceNum?: { MinNum?: number; MaxNum?: number }
  ResourceType?: AllowedFileType[]
}

/** How many files an item takes, and which; nothing when its settings can't be read. */
export function itemSettings({ resoureJson }: AttachmentItem): ItemSettings | undefined {
  if (!resoureJson) return { minNum: unlimited, maxNum: unlimited }
  const wire = parseJson<WireSettings | undefined>(resoureJson, undefined)
  if (!wire) return undefined
  const { ResourceNum, ResourceType } = wire
  return {
    ...(ResourceNum && { minNum: ResourceNum.MinNum, maxNum: ResourceNum.MaxNum }),
    ...(ResourceType?.length && { ResourceType }),
  }
}

/** An item with the files that belong to it. */
export interface FilledItem extends AttachmentItem, ItemSettings {
  resourceName: string
  resourceInfo: ResourceItem[]
}
