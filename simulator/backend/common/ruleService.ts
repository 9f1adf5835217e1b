import { wanted } from '../data/attachments'
import type { Feature } from '../feature'
import type { World } from '../world'

const usual = [wanted('现场照片', '需拍到车牌或门牌', 1, 3), wanted('其他附件', '', 0, 9)]

/** The files that the first applicable rule of this type asks for; a type without rules asks for the usual ones. */
function wantedBy({ catalog }: World, ruleType: string, known: Record<string, string>) {
  const rules = catalog.features.flatMap(({ attachmentRules }) => attachmentRules?.[ruleType] ?? [])
  return rules.length ? rules.map((rule) => rule(known)).find(Boolean) : usual
}

function resultOf(world: World, ruleTypeCode: string, known: Record<string, string>) {
  const actionLists = wantedBy(world, ruleTypeCode, known)
  // If no rule applies to the order, the servers answer with a rule of another type.
  if (!actionLists) return { ruleTypeCode: 'other', ruleName: '其他要求' }
  const actionContent = { actionLists, remark: '照片须清晰、完整' }
  return {
    ruleTypeCode,
    ruleName: `附件要求 ${ruleTypeCode}${known.solution ?? ''}`,
    actionResult: [{ actionType: 'Attachment', actionContent }],
  }
}

export default {
  service: 'rule',
  controller(on) {
    on.get(
      'GeneralRule/GetMapPropertyInfos',
      { orgCode: 'text', suitFunctionCode: 'text', mapSuitCode: 'text' },
      () => [
        { propertyCode: 'customerId', mapCode: ['customerId', 'workOrderInfo.customerId'] },
        {
          propertyCode: 'orderType',
          mapCode: [
            'orderType',
            'ordertype',
            'workOrderInfo.orderType',
            'orderInfo.orderType',
            'returnOrderList[0].orderType',
          ],
        },
        { propertyCode: 'solution', mapCode: ['chpActualSolutionCode', 'dynamicData.chpActualSolutionCode'] },
        ...['serviceResult', 'subjectCode', 'customerName', 'serviceteam', 'devicetype'].map((name) => ({
          propertyCode: name,
          mapCode: [name],
        })),
      ],
    )
    on.post(
      'GeneralRule/GetExecuteResultByRules',
      { orgCode: 'text', customTypes: 'text', ruleTypeCode: 'text', propertyMapInfo: 'list' },
      ({ world, given: { ruleTypeCode, propertyMapInfo } }) => {
        const properties = propertyMapInfo as { propertyCode: string; values?: string | number | null }[]
        const known = Object.fromEntries(
          properties.map(({ propertyCode, values }) => [propertyCode, String(values ?? '')]),
        )
        return ruleTypeCode.split(',').map((type) => resultOf(world, type, known))
      },
    )
  },
} satisfies Feature
