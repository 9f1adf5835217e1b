import type { FieldProperty } from '../../../../src/api/general/feeRules'
import { applicationOf } from '../../common/fees'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import { popup } from './order'

const field = (componentType: string, fieldName: string, ifRequired: boolean, property: FieldProperty) => ({
  componentType,
  fieldName,
  ifRequired,
  ifUpdate: true,
  fieldPropertyJson: JSON.stringify({ defaultValue: '', ...property }),
})
const choices = (...names: string[]) => names.map((name) => ({ label: name, value: name }))

const receipt = field('attachment', '发票', true, {
  defaultValue: [],
  tipInfo: '金额须清晰',
  attachmentInfo: {
    minValue: 1,
    maxValue: 3,
    attachmentConfig: { url: '/phone/files/examples/发票.jpg' },
    formatInfo: { responseType: [{ TypeName: '图片', ExtName: 'jpg,jpeg,png' }] },
  },
})

/** `computed`: the rule names the amount; otherwise it is typed. */
const items = [
  {
    id: 'FI-1',
    feeItemName: '远程费',
    feeTypeCode: 'FeeType001',
    computed: 86.4,
    fields: [{ ...field('text', '计费里程', false, { defaultValue: '54 公里' }), ifUpdate: false }],
  },
  {
    id: 'FI-2',
    feeItemName: '交通费',
    feeTypeCode: 'FeeType002',
    computed: null,
    fields: [
      field('radio', '交通方式', true, { optionsList: choices('自驾', '高铁', '其他') }),
      field('inputNumber', '里程(公里)', true, {
        tipInfo: '往返合计',
        decimalPlaces: 1,
        valueRange: { minValue: 1, maxValue: 2000 },
      }),
      field('date', '发生日期', false, { tipInfo: '请选择日期', dateTypeInfo: { dateType: 'yyyy-mm-dd' } }),
      receipt,
    ],
  },
  {
    id: 'FI-3',
    feeItemName: '服务扣款',
    feeTypeCode: 'FeeType004',
    computed: null,
    fields: [field('textarea', '扣款说明', false, { tipInfo: '请说明扣款原因' })],
  },
  {
    id: 'FI-4',
    feeItemName: '驻场补贴',
    feeTypeCode: 'FeeType002',
    computed: null,
    fields: [
      field('dateInterval', '驻场时段', true, {
        tipInfo: '(精确到小时)',
        dateTypeInfo: { dateType: 'yyyy-mm-dd hh', startTip: '请选择到场时间', endTip: '请选择离场时间' },
      }),
      field('select', '班次', true, { tipInfo: '请选择班次', optionsList: choices('白班', '夜班') }),
      field('checkbox', '已含餐', false, { optionsList: choices('早餐', '午餐', '晚餐') }),
      field('selectMultiple', '工作内容', false, {
        tipInfo: '可多选',
        optionsList: choices('盘点', '移车', '看护'),
      }),
      field('date', '结算月份', false, { tipInfo: '请选择月份', dateTypeInfo: { dateType: 'yyyy-mm' } }),
    ],
  },
]

function ruleOf(id: unknown) {
  const item = items.find((one) => one.id === id)
  if (!item) throw new Refusal('未匹配到费用规则')
  const [feeValueFrom, computeModeName] = item.computed ? [2, '按里程计算'] : [1, '据实填写']
  return { item, answer: { feeValueFrom, computeModeName, ruleLogId: `RL-${item.id}` } }
}

export default {
  controller(on) {
    on.post(
      'FeeRule/GetFeeItemByFeeRule',
      { workOrderId: 'text', suitFunctionCode: 'text', ruleTypeCode: 'text' },
      ({ world, given }) => {
        // A charging pile's fees go to the firm that installs it.
        const isPile = orderOf(world, given.workOrderId).line === 'charging'
        const [serviceCode, serviceName] = isPile ? ['hzdz001', '杭州电装工程队'] : [null, null]
        return items.slice(0, isPile ? 1 : undefined).map(({ id, feeItemName, feeTypeCode }) => ({
          id,
          feeItemName,
          feeTypeCode,
          serviceCode,
          serviceName,
        }))
      },
    )

    on.post(
      'FeeRule/GetFeeByFeeItemRule',
      { workOrderId: 'text', feeItemId: 'text', feeId: 'text?' },
      ({ world, given }) => {
        const { status: workStatus } = orderOf(world, given.workOrderId)
        const { item, answer } = ruleOf(given.feeItemId)
        if (!given.feeId)
          return { ...answer, workStatus, feeCalculateResult: item.computed, actionLists: item.fields }
        const stored = applicationOf(world, given.feeId)
        const settleMethod = stored.settleMethod ?? null
        const feeInfo = { ...stored, log: undefined, applyFee: Number(stored.applyFee) }
        return { ...answer, feeItemId: item.id, feeItemName: item.feeItemName, settleMethod, feeInfo }
      },
    )

    on.get('FeeRule/GetFeesettlementMethod', { serviceCode: 'text' }, ({ given }) =>
      given.serviceCode === 'hzdz001' ? { Value: '月结' } : null,
    )
  },
  buttons: (order) =>
    [6, 7, 9].includes(order.status) && order.orderType !== '9201'
      ? [popup(order, '费用申请', 'feeApply', '')]
      : [],
} satisfies Feature
