import type { Controller } from '../api'

const item = (name: string, remark: string, MinNum: number, MaxNum: number) => ({
  name,
  remark,
  url: `/phone/files/examples/${name}.jpg`,
  waterMark: false,
  onlyTakePhoto: false,
  resourceNumStr: `${MinNum}-${MaxNum}`,
  resoureJson: JSON.stringify({
    ResourceNum: { MinNum, MaxNum },
    ResourceType: [{ TypeName: '图片', ExtName: 'jpg,jpeg,png' }],
  }),
})

type Wanted = ReturnType<typeof item>[]

const usual: Wanted = [item('现场照片', '需拍到车牌或门牌', 1, 3), item('其他附件', '', 0, 9)]

/** What the rules of a type ask to be photographed, by what is known of the order; other types want the usual. */
const rules: Record<string, (known: Record<string, string>) => Wanted | undefined> = {
  // A subject of a general order that was finished, and the result as a whole.
  RTC202203080002: ({ serviceResult }) =>
    serviceResult === '1' ? [item('现场照片', '远近各一张', 2, 9)] : undefined,
  RTC202203080001: ({ orderType }) => (orderType === '9301' ? [item('盘点表', '签字页', 1, 3)] : undefined),
}

export const rule: Controller = (on) => {
  on.get(
    'GeneralRule/GetMapPropertyInfos',
    { orgCode: 'text', suitFunctionCode: 'text', mapSuitCode: 'text' },
    () => [
      { propertyCode: 'customerId', mapCode: ['customerId', 'workOrderInfo.customerId'] },
      { propertyCode: 'orderType', mapCode: ['orderType', 'ordertype', 'workOrderInfo.orderType'] },
      { propertyCode: 'serviceResult', mapCode: ['serviceResult'] },
    ],
  )
  on.post(
    'GeneralRule/GetExecuteResultByRules',
    { orgCode: 'text', customTypes: 'text', ruleTypeCode: 'text', propertyMapInfo: 'list' },
    ({ given: { ruleTypeCode, propertyMapInfo } }) => {
      const properties = propertyMapInfo as { propertyCode: string; values?: string }[]
      const known = Object.fromEntries(
        properties.map(({ propertyCode, values = '' }) => [propertyCode, values]),
      )
      const actionLists = ruleTypeCode in rules ? rules[ruleTypeCode](known) : usual
      // An order for which no rule applies is answered with what applies to others.
      if (!actionLists) return [{ ruleTypeCode: 'other', ruleName: '其他要求' }]
      const actionContent = { actionLists, remark: '照片须清晰、完整' }
      return [
        {
          ruleTypeCode,
          ruleName: `附件要求 ${ruleTypeCode}`,
          actionResult: [{ actionType: 'Attachment', actionContent }],
        },
      ]
    },
  )
}
