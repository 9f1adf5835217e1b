import { expect, it } from 'vitest'
import type { ChargerOrder, FeeItem } from '@/api/charging/orders'
import { infoLines } from '@/components/cards/infoRow'
import { buildLog, type LogLine } from '@/order/workflow/log'
import { auditedSubjectCode, ownPayee } from '../codes'
import { afterSaleCard, tabs } from './cards'
import { chargingLog, endedAfterSurvey } from './logProfile'
import { orderView } from './orderView'
import { feeRows, installRows, surveyRows } from './rows'

const shown = (rows: typeof feeRows, order: ChargerOrder) =>
  infoLines(rows, orderView(order, false)).map(({ label, value }) => label + value)

it('an order without any of its parts shows no row', () => {
  const parts = [...Object.values(tabs), afterSaleCard]
    .flatMap(({ sections }) => sections)
    .flatMap(({ parts }) => parts)
  for (const part of parts)
    if (Array.isArray(part)) expect(shown(part, { goodsInfoModelList: null })).toEqual([])
})

it.each([
  [true, ['是否继续安装：是', '是否本人安装：否']],
  [false, ['是否继续安装：否', '不安装原因：没电']],
])('a survey that goes on: %s', (surveyResult, lines) =>
  expect(
    shown(surveyRows, { chpWorkOrderInfo: { surveyResult, isInstalledSelf: false, resultReason: '没电' } }),
  ).toEqual(lines),
)

it.each([
  [0, 24, ['充电桩销售方:Varnok', '桩商品:甲', '桩来源：分仓', 'Varnok桩编码：N1']],
  [1, 31, ['充电桩销售方:非Varnok', '代管桩物料:乙', '代管桩编码:N1', '出货仓库:仓']],
])('the pile of seller %i in status %i', (seller, workStatus, lines) => {
  const pile = {
    goodsInfoModel: { goodsType: 0, seller, goodsSource: 0, saleName: '甲' },
    workGoodsDetailList: [{ materialName: '乙', materialNo: 'N1', warehouseName: '仓' }],
  }
  expect(shown(installRows, { workOrderInfo: { workStatus }, goodsInfoModelList: [pile] })).toEqual(lines)
})

it.each<[string | number, FeeItem, string, string[]]>([
  ['0', { paySource: 1 }, ownPayee, ['是否存在增项：否']],
  [1, { paySource: 1 }, '安装商收款', ['是否存在增项：是', '车主增项费（元）：0']],
  [
    '1',
    { paySource: 1 },
    ownPayee,
    ['是否存在增项：是', '车主增项费（元）：0', '付款方式：扫码支付', '付款状态：待付款'],
  ],
  [
    '1',
    { paySource: 2 },
    ownPayee,
    ['是否存在增项：是', '车主增项费（元）：0', '付款方式：线下转账', '打款时间：2026-12-25'],
  ],
])('the add-on %j, %j, %s', (isExistsAdditionFee, item, additionalFeePayee, lines) => {
  const fee = { feePurpose: '增项费用', price: 0, payItemStatus: 0, payTime: '2026-12-25T10:00:00' }
  const order = {
    additionalFeePayee,
    workFeeInfo: { payTypeName: '现场结算' },
    workFeeItemList: [{ ...fee, ...item, extraJsonModel: { isExistsAdditionFee } }],
  }
  expect(shown(feeRows, order).filter((line) => !line.startsWith('结算方式'))).toEqual(lines)
})

it.each([
  ['9856', 27, '', '勘测完成'],
  ['9856', 32, '', '勘测完成 施工完成 审核通过'],
  ['9876', 27, '', '已完成'],
  ['9876', 9, auditedSubjectCode, '已完成 审核通过'],
  ['9301', 6, '', '施工完成'],
])('the nodes of type %s in status %i', (orderType, workStatus, subjectCode, labels) => {
  const profile = chargingLog({
    workOrderInfo: { orderType, workStatus },
    serviceSubjectList: [{ subjectCode, subjectName: '' }],
  })
  const { nodes } = buildLog([], { workStatus }, profile)
  expect(nodes.map(({ label }) => label).join(' ')).toBe(`提交工单 已接单 ${labels}`)
})

it.each([
  ['取消接单', ['甲 直接完成', '甲 结束']],
  ['安装完成', ['甲 结束']],
  ['调度完成（安装）', ['甲 结束']],
  ['勘测完成', ['甲 勘测完成', '甲 结束']],
])('an order that ends after its survey, behind %s', (text, told) => {
  const lines: LogLine[] = [
    { kind: 'event', name: '甲', text, notes: [] },
    { kind: 'event', name: '系统', text: '结束', notes: [] },
    { kind: 'waiting', text: '待安装', notes: [] },
  ]
  expect(endedAfterSurvey(lines).map((line) => `${line.name} ${line.text}`)).toEqual(told)
})
