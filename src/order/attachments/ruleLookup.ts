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
  /** Whose rules apply. */
  orgCode: string
  ruleType: string
  /** The record whose fields the rules look at, read when the service has named them. */
  parameter: () => object
}

/** The rule service has answered, but with nothing. */
export class EmptyAnswer extends Error {}

/** The service's list; one that is missing or empty means that nothing can be said about the order. */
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

/** The last result of the type names the rule; one that says nothing about attachments is none. */
function ruleIn(results: RuleResult[], ruleType: string): AttachmentRule | null {
  const matching = results.filter(({ ruleTypeCode }) => ruleTypeCode === ruleType)
  const content = matching.map(attachmentsOf).filter(Boolean).pop()
  const ruleName = matching.pop()?.ruleName
  if (!ruleName || !content) return null
  const { remark, actionLists } = content
  return { ruleName, ruleTypeCode: ruleType, remark, items: (actionLists ?? []).map(readItem) }
}

/** What must be attached to an order; null when no rule of the type applies. Rejects when nobody can tell. */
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
