import {
  attachmentsOf,
  getExecuteResultByRules,
  getMapPropertyInfos,
  itemSettings,
  remarkOf,
  type AttachmentItem,
  type RuleItem,
  type RuleResult,
} from '@/api/rules'
import { toast } from '@/shell/notice'
import { valueAt } from './valueAt'

export interface AttachmentRule {
  ruleName: string
  ruleTypeCode: string
  remark?: string | null
  items: RuleItem[]
}

interface RuleQuestion {
  /** The provider whose rules apply. */
  orgCode: string
  ruleType: string
  /** The record on whose fields the rules depend. It is read only after the service has named these fields. */
  parameter: () => object
}

/** The rule service has answered with an empty list, or with none. */
export class EmptyAnswer extends Error {}

/** The list in a reply of the rule service. A missing or empty one says nothing about the order: an `EmptyAnswer`. */
async function listOf<T>(reply: Promise<T[] | null>, failed: string): Promise<T[]> {
  const list = await reply.catch((failure: unknown) => {
    toast(failed)
    throw failure
  })
  if (!list?.length) throw new EmptyAnswer()
  return list
}

function readItem(item: AttachmentItem): RuleItem {
  const settings = itemSettings(item)
  if (!settings) toast('解析图片配置数据失败')
  return { ...item, remark: remarkOf(item), ...settings, resourceName: item.name }
}

/** The rule of this type, named by the last of its results. Null when none of them is about attachments. */
function ruleIn(results: RuleResult[], ruleType: string): AttachmentRule | null {
  const matching = results.filter(({ ruleTypeCode }) => ruleTypeCode === ruleType)
  const content = matching.map(attachmentsOf).filter(Boolean).pop()
  const ruleName = matching.pop()?.ruleName
  if (!ruleName || !content) return null
  const { remark, actionLists } = content
  return { ruleName, ruleTypeCode: ruleType, remark, items: (actionLists ?? []).map(readItem) }
}

/** Finds which files an order needs; null when no rule of this type applies. Rejects when the service can't tell. */
export async function findAttachmentRule({ orgCode, ruleType, parameter }: RuleQuestion) {
  const properties = await listOf(getMapPropertyInfos(orgCode), '获取服务要求匹配条件失败')
  const record = parameter()
  const filled = properties.map((property) => {
    const values = property.mapCode?.map((path) => path && valueAt(record, path)).find(Boolean)
    return values ? { ...property, values } : property
  })
  const results = await listOf(getExecuteResultByRules(orgCode, ruleType, filled), '获取服务要求规则信息失败')
  return ruleIn(results, ruleType)
}
