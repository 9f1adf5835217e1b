import { describe, expect, it } from 'vitest'
import type { OrderRecord, WorkOrderInfo } from '@/api/install/orderRecord'
import { infoLines, type InfoRow } from '@/components/cards/infoRow'
import { basicRows } from './basicRows'
import { carRows } from './carRows'
import { feeRows, hasFee } from './feeRows'
import { attachments, orderView, type OrderView } from './orderView'
import { serviceRows } from './serviceRows'

type Fields = Omit<Partial<OrderRecord>, 'workOrderInfo'> & { workOrderInfo?: Partial<WorkOrderInfo> }

const view = (orderType: string, { workOrderInfo, ...more }: Fields = {}) =>
  orderView({ workOrderInfo: { id: 'WO-1', orderType, ...workOrderInfo }, ...more }, orderType, () => true)

/** The values that stand under a label; nothing when there is no such row. */
const shown = (rows: InfoRow<OrderView>[], label: string, of: OrderView) =>
  infoLines(rows, of)
    .filter((line) => line.label === label)
    .map(({ value }) => value)

describe('the customer remark', () => {
  const special = [
    { type: 6, remark: '甲' },
    { type: 2, remark: 'x' },
    { type: 6, remark: '乙' },
    { type: 6, remark: '' },
  ]
  const contact = { secondLinkMan: '王五', secondLinkTel: '8123456' }

  it.each<[string, Fields, string[]]>([
    ['0101', {}, []],
    ['0101', { workOrderInfo: { remark: '提前电话' }, remarkInfoList: special }, ['提前电话；甲；乙']],
    ['0101', { remarkInfoList: special }, ['甲；乙']],
    ['0102', { workOrderInfo: { remark: '提前电话' }, remarkInfoList: special }, ['提前电话']],
    ['0103', { workOrderInfo: contact }, ['第二联系人：王五 第二联系人电话：8123456']],
    ['0103', { workOrderInfo: { ...contact, remark: '提前电话' } }, ['提前电话 8123456']],
    [
      '6102',
      { workOrderInfo: { secondLinkMan: '王五' }, remarkInfoList: special },
      ['第二联系人：王五；甲；乙'],
    ],
  ])('of an order %s with %o', (type, fields, text) => {
    expect(shown(basicRows, '客户备注', view(type, fields))).toEqual(text)
  })
})

const columns = [
  { typeName: '合同编号', value: 'HT-1' },
  { typeName: '合同编号', value: 'HT-2' },
  { typeName: '挂车车架号', value: 'GC-1' },
  { typeName: '上牌日期', typeCode: 'registerDate', value: '2019-6-18' },
]
const tags = [
  { typeCode: 'CYC', typeName: '乘用车' },
  { typeCode: 'X', typeName: '其他' },
]
const person = { userName: '李娜', userTel: '13812345678' }
const client = (customerId: string) => ({
  workOrderInfo: { customerId, linkMan: '李娜', linkTel: '13812345678' },
})

it.each<[string, InfoRow<OrderView>[], string, Fields, string[]]>([
  ['客户推送门店', basicRows, '0101', { workOrderInfo: { sourceType: 1 } }, ['']],
  ['客户推送门店', basicRows, '0101', { workOrderInfo: { sourceType: 0 } }, []],
  ['客户推送门店', basicRows, '0102', { workOrderInfo: { sourceType: 1 } }, []],
  ['联系人', basicRows, '0101', client('C1'), ['李娜 13812345678']],
  ['联系人', basicRows, '0101', client(config.PAGJCUSTOMERID), ['李娜']],
  ['联系人', basicRows, '0102', client(config.PAGJCUSTOMERID), ['李娜 13812345678']],
  [
    '合同编号',
    basicRows,
    '0101',
    { ...client(config.HTHXCUSTOMERID), custColumnInfo: columns },
    ['HT-1', 'HT-2'],
  ],
  ['合同编号', basicRows, '0101', { ...client('C1'), custColumnInfo: columns }, []],
  ['业务类型', basicRows, '0101', { ...client(config.SHYXCUSTOMERID), workOrderTagInfo: tags }, ['乘用车']],
  [
    '上门时间',
    basicRows,
    '0101',
    { workOrderInfo: { installTime: '2026-12-28T10:30:00' } },
    ['2026-12-28 10:30'],
  ],
  ['上门时间', basicRows, '0101', {}, []],
  ['检修类别', basicRows, '0102', { workTagInfo: { valueCode: '4' } }, ['贷后预警检修']],
  ['检修类别', basicRows, '0102', { workTagInfo: { valueCode: '9' } }, ['']],
  ['检修类别', basicRows, '0102', {}, []],
  ['后补工单', basicRows, '0101', { postFillWorkOrder: 1 }, ['是']],
  ['车架号', carRows, '0101', {}, ['']],
  ['车型', carRows, '0102', { workCarInfo: { carFullName: '甲牌' } }, []],
  ['车型', carRows, '0104', {}, []],
  ['车主', carRows, '0101', { workCarInfo: person }, ['李娜 138****5678']],
  ['车主', carRows, '0101', { workCarInfo: { userTel: '8123456' } }, ['8123456']],
  ['车主', carRows, '0101', { workCarInfo: { userTel: 13812345678 as unknown as string } }, ['138****5678']],
  ['车主', carRows, '0103', { workCarInfo: person }, ['李娜 13812345678']],
  ['车主', carRows, '0301', { workCarInfo: person }, []],
  ['挂车车架号', carRows, '0101', { ...client(config.HTHXCUSTOMERID), custColumnInfo: columns }, ['GC-1']],
  ['实际安装车架号', carRows, '0101', { workCarInfo: { vinNumber: 'V' } }, ['']],
  ['实际安装车架号', carRows, '0101', {}, []],
  ['上牌日期', carRows, '1404', { custColumnInfo: columns }, ['2019-6-18']],
  ['发动机号', carRows, '1404', client(config.SHYXCUSTOMERID), ['']],
  ['施工团队', serviceRows, '0101', { workServiceInfo: { privoder: 0 } }, ['Varnok团队']],
  ['施工团队', serviceRows, '0101', {}, ['']],
  ['集中处理', serviceRows, '1404', { workServiceInfo: { serviceType: 6 } }, []],
  ['商品', serviceRows, '0301', { workGoodsInfo: [{ workGoodsInfo: { goodsName: '膜' } }, {}] }, ['膜']],
])('shows "%s"', (label, rows, type, fields, values) => {
  expect(shown(rows, label, view(type, fields))).toEqual(values)
})

it.each([
  ['0101', '0 1 2'],
  ['0102', '0 1 2 11'],
  ['0103', '0'],
  ['0104', '0'],
  ['6103', '0 1 11'],
  ['1404', '0 1 2 11'],
])('shows the attachments of an order %s from its own stages', (type, stages) => {
  const workResourceInfo = [0, 1, 2, 11].map((sourceType) => ({ url: 'a.jpg', sourceType }))
  const left = attachments(view(type, { workResourceInfo }))
  expect(left.map(({ sourceType }) => sourceType).join(' ')).toBe(stages)
})

describe('the fee', () => {
  const paid = { payType: 1, payStatus: 1, price: 0, payAblePrice: 260 }
  const byOthers = [{ paySource: 1 }, { paySource: 2 }]

  it.each<[string, Fields, string[]]>([
    ['0101', { workFeeInfo: paid }, ['￥260']],
    ['0101', { workFeeInfo: { ...paid, price: 100 } }, ['￥100']],
    ['0101', { workFeeInfo: { ...paid, payAblePrice: 0 } }, []],
    ['0101', { workFeeInfo: { ...paid, payStatus: 0 } }, []],
    ['0101', { workFeeInfo: { ...paid, payStatus: 4 } }, []],
    ['0101', { workFeeInfo: { ...paid, payType: 5 } }, []],
    ['0101', { workFeeInfo: paid, workFeeItem: byOthers }, []],
    ['0102', { workFeeInfo: paid, workFeeItem: byOthers }, ['￥260']],
  ])('of an order %s with %o', (type, fields, amount) => {
    expect(shown(feeRows, '本单费用', view(type, fields))).toEqual(amount)
  })

  it('has a card on every order that has one, but inspections', () => {
    const types = ['0101', '6101', '1404'].filter((type) => hasFee(view(type, { workFeeInfo: paid })))
    expect(types).toEqual(['0101', '6101'])
    expect(hasFee(view('0101'))).toBe(false)
  })
})
