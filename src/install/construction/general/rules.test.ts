import { describe, expect, it } from 'vitest'
import type { GoodsEntry, OrderRecord, PartnerResult, ServiceInfo } from '@/api/install/orderRecord'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { completeOrder, findPaymentFault, findFault } from './rules'

const worker: ServiceInfo = {
  privoder: 0,
  serviceType: 4,
  isSelfService: 0,
  serviceCode: 'wangwuab12',
  serviceName: '王五',
}

const orderOf = (
  orderType: string,
  workGoodsInfo: GoodsEntry[],
  more: Partial<OrderRecord> = {},
): OrderRecord => ({
  workOrderInfo: { id: '1', orderType },
  workServiceInfo: worker,
  workGoodsInfo,
  ...more,
})

const service = (goodsName: string, goodsAmount?: number) => ({ workGoodsInfo: { goodsName, goodsAmount } })
const piece = (workGoodsDetailOtherInfo: PartnerResult, ...codes: string[]) => ({
  workGoodsDetailOther: [
    { workGoodsDetailOtherInfo, workGoodsDetailExtra: codes.map((materialNo) => ({ materialNo })) },
  ],
})

const rulesFor = (count: number) => ({ order: Array(count).fill({}) }) as PhotoRules
const faultOf = (order: OrderRecord, rules = 0) => findFault(order, rulesFor(rules))

describe('who did the work comes first, and stops at the first fault', () => {
  const areaClient = { workOrderInfo: { id: '1', orderType: '6102', customerId: 'CR0000003196' } }
  it.each<[string | undefined, ServiceInfo, Partial<OrderRecord>?]>([
    ['请选择是否集中', { serviceType: null, serviceName: '' }],
    ['请选择施工团队', { privoder: null }],
    ['请选择施工区域', {}, areaClient],
    [undefined, { areaType: 2 }, areaClient],
    ['请正确输入10位账号', { serviceCode: 'wangwu-b12' }],
    ['请正确输入10位账号', { serviceCode: 'wangwuab123' }],
    [undefined, { serviceCode: 'wangwuab123', isSelfService: 1 }],
    [undefined, { privoder: 1, serviceType: null, serviceCode: null, isSelfService: null }],
    [undefined, { privoder: 1, serviceCode: 'wangwu' }],
    ['施工人员姓名不能为空', { serviceName: '' }],
  ])('%s', async (text, changes, more) =>
    expect(
      await faultOf(orderOf('6102', [], { ...more, workServiceInfo: { ...worker, ...changes } })),
    ).toEqual(text && expect.objectContaining({ text })),
  )
})

describe('of the goods the last fault is told', () => {
  it.each<[string | undefined, OrderRecord]>([
    ['商品 “乙” 的数量不能为0', orderOf('6101', [service('甲'), service('乙', 0), service('丙', 1)])],
    [
      '提交失败，所有商品数量之和不可大于200',
      orderOf('6101', [service('甲', 120), service('乙', 120), service('丙')]),
    ],
    [undefined, orderOf('6101', [service('甲', 120), service('乙', 80)])],
    ['请输入编码', orderOf('6102', [piece({}, '8600', ''), piece({ locationName: '后备箱' }, '8601')])],
    ['请填写安装位置', orderOf('6105', [piece({ locationName: '后备箱' }, ''), piece({}, '8601')])],
    ['请选择拆除结果', orderOf('6104', [piece({ tearResult: 1 }), piece({})])],
    ['请填写拆除失败原因', orderOf('6104', [piece({ tearResult: 0 })])],
    ['请选择处理方案', orderOf('6103', [piece({})])],
    ['请输入编码', orderOf('6103', [piece({ faultDiagnosis: '进水', solutionCode: 'Replace' }, '')])],
    [undefined, orderOf('6103', [piece({ faultDiagnosis: '接触不良', solutionCode: 'Repair' }, '')])],
  ])('%s', async (text, order) =>
    expect(await faultOf(order)).toEqual(text && expect.objectContaining({ text })),
  )
})

it('counts the photos, whatever they show', async () => {
  const photo = { url: 'a.jpg' }
  expect(await faultOf(orderOf('6102', [], { workResourceInfo: [photo] }), 2)).toEqual({
    text: '工单附件信息不完整',
    page: 'photos',
  })
  expect(await faultOf(orderOf('6102', [], { workResourceInfo: [photo, photo] }), 2)).toBeUndefined()
})

it('counts a service for a car once, and lets others be counted', () => {
  for (const [carServiceRelation, amounts] of [
    [1, [1, 3]],
    [0, [0, 3]],
  ] as const) {
    const order = orderOf('6101', [service('甲'), service('乙', 3)], {
      workServiceInfo: { carServiceRelation },
    })
    completeOrder(order)
    expect(order.workGoodsInfo?.map(({ workGoodsInfo }) => workGoodsInfo?.goodsAmount)).toEqual(amounts)
  }
})

it('takes money only for what was counted', () => {
  expect(findPaymentFault(orderOf('6101', [service('甲', 120), service('乙')]))).toEqual({
    text: '请填写商品数量',
    field: 'goods1',
  })
  expect(findPaymentFault(orderOf('6101', [service('甲', 120), service('乙', 120)]))).toBe(
    '所有商品数量之和不可大于200',
  )
  expect(findPaymentFault(orderOf('6102', [service('甲')]))).toBeUndefined()
})
