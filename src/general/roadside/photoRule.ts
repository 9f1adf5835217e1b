import type { RoadsideOrder } from '@/api/general/roadside'
import {
  attachmentsOf,
  getExecuteResultByRules,
  getMapPropertyInfos,
  type MapProperty,
  type RuleContent,
} from '@/api/rules'
import { toast } from '@/shell/notice'
import { session } from '@/shell/session'

const ruleType = 'RTC202203080002'

/** Fills in a property on which the rules depend: for a rescue these are the subject and the customer. */
export function filled(property: MapProperty, order: RoadsideOrder): MapProperty {
  const names = (field: string) => !property.isScript && property.mapCode?.includes(field)
  if (names('subjectCode')) return { ...property, values: order.workServiceSubject?.[0]?.subjectCode }
  if (names('customerName')) return { ...property, values: order.workOrderInfo?.customerName }
  return property
}

/** Finds out which photos the order's subject needs; undefined when no rule applies. */
export async function findPhotoRule(order: RoadsideOrder) {
  const orgCode = session.get('serviceProviderCode')
  const properties = ((await getMapPropertyInfos(orgCode)) ?? []).map((one) => filled(one, order))
  let rule: RuleContent | null | undefined
  for (const result of (await getExecuteResultByRules(orgCode, ruleType, properties)) ?? []) {
    if (result.ruleTypeCode === ruleType && result.actionResult) rule = attachmentsOf(result)
    else toast(result.exceptionMsg ?? '')
  }
  return rule
}
