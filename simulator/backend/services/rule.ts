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

/** What the rules of a type ask to be photographed; other types ask for the two photos of the last row. */
const items: Record<string, ReturnType<typeof item>[]> = {
  default: [item('现场照片', '需拍到车牌或门牌', 1, 3), item('其他附件', '', 0, 9)],
}

export const rule: Controller = (on) => {
  on.get(
    'GeneralRule/GetMapPropertyInfos',
    { orgCode: 'text', suitFunctionCode: 'text', mapSuitCode: 'text' },
    () => [
      { propertyCode: 'customerId', mapCode: ['customerId', 'workOrderInfo.customerId'] },
      { propertyCode: 'orderType', mapCode: ['orderType', 'ordertype', 'workOrderInfo.orderType'] },
    ],
  )
  on.post(
    'GeneralRule/GetExecuteResultByRules',
    { orgCode: 'text', customTypes: 'text', ruleTypeCode: 'text', propertyMapInfo: 'list' },
    ({ given: { ruleTypeCode } }) => [
      {
        ruleTypeCode,
        ruleName: `附件要求 ${ruleTypeCode}`,
        actionResult: [
          {
            actionType: 'Attachment',
            actionContent: { actionLists: items[ruleTypeCode] ?? items.default, remark: '照片须清晰、完整' },
          },
        ],
      },
    ],
  )
}
