import { expect, it } from 'vitest'
import type { GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import type { Fault } from '@/shell/screen/checks'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { findFault, fleetNumbers, namesToBringBack } from './rules'

const ours = { goodsType: 0, brandId: 'B1', brandName: 'Varnok' }
const removed = { materialTypeCode: '010101', tearResult: 1 }

const goods = (line: GoodsLine, ...workGoodsDetail: GoodsRow[]) => ({ workGoodsInfo: line, workGoodsDetail })
const orderOf = (
  workGoodsInfo: OrderRecord['workGoodsInfo'],
  more: Partial<OrderRecord> = {},
): OrderRecord => ({
  workOrderInfo: { id: '1', orderType: '0103' },
  workServiceInfo: { privoder: 1, serviceName: '李四' },
  workGoodsInfo,
  ...more,
})
const withDevice = (row: GoodsRow) => orderOf([goods(ours, { ...removed, ...row })])
const rulesFor = (owner?: 'order' | 'device') =>
  ({
    order: [],
    device: [],
    ...(owner && { [owner]: [{ accessoryName: '拆除后' }] }),
  }) as unknown as PhotoRules
const nobody = { workServiceInfo: { privoder: 0, serviceType: 4, serviceName: '王五' } }

it.each<[Fault | undefined, OrderRecord, ('order' | 'device')?]>([
  ['请选择品牌', orderOf([goods({ goodsType: 17 }, removed)])],
  [undefined, orderOf([goods({ goodsType: 1 }, { materialTypeCode: '010101' })])],
  ['请选择拆除结果', orderOf([goods({ goodsType: 0 }, { materialTypeCode: '010101' })])],
  [undefined, orderOf([goods(ours, removed, { materialTypeCode: '01020804' })])],
  ['请选择或填写失败原因', withDevice({ tearResult: 0 })],
  ['请选择或填写失败原因', withDevice({ tearResult: 0, reasonCode: 'DFR01', reason: '' })],
  [undefined, withDevice({ tearResult: 0, reasonCode: 'DFR02' })],
  ['设备附件信息不完整', withDevice({ workResourceInfo: [{ url: 'a.jpg' }] }), 'device'],
  [undefined, withDevice({ workResourceInfo: [{ url: 'a.jpg', resourceName: '拆除后' }] }), 'device'],
  ['请输入账号', orderOf([goods({ goodsType: 0 })], nobody)],
  [{ text: '工单附件信息不完整', page: 'photos' }, orderOf([goods({ goodsType: 0 })], nobody), 'order'],
])('the fault that stays in sight: %j', async (fault, order, photosOf) =>
  expect(await findFault(order, rulesFor(photosOf))).toEqual(
    fault && expect.objectContaining(typeof fault === 'string' ? { text: fault } : fault),
  ),
)

it('asks the fleet about our own devices and coded pieces', () => {
  const pieces = [{ ...removed, materialNo: '1' }, { isCodeSingle: 1, materialNo: '2' }, { materialNo: '3' }]
  const order = orderOf([
    goods(ours, ...pieces),
    goods({ brandName: '其他' }, { ...removed, materialNo: '4' }),
  ])
  expect(fleetNumbers(order)).toEqual(['1', '2'])
})

it('has devices brought back unless the loan is paid off', () => {
  const lines = [
    { goodsName: '甲', goodsType: 0, orderTypeHis: 1 },
    { goodsName: '乙', goodsType: 0 },
    { goodsName: '丙', goodsType: 1, orderTypeHis: 1 },
  ].map((line) => goods(line))
  expect(namesToBringBack(orderOf(lines))).toEqual(['甲'])
  expect(namesToBringBack(orderOf(lines, { workSaleInfo: { reason: '贷款结清' } }))).toEqual([])
})
