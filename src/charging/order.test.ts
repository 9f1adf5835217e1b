import { expect, it } from 'vitest'
import { addressCodes, businessJson, isMaterialCustomer, isRecordedAccessory, operationType } from './order'

it.each<[...Parameters<typeof operationType>, number]>([
  ['survey', 26, 'save', 0],
  ['survey', 24, 'submit', 1],
  ['installation', 32, 'submit', 1],
  ['installation', 9, 'save', 0],
  ['afterSale', 12, 'save', 1],
  ['afterSale', 6, 'submit', 0],
  ['survey', 25, 'pass', 2],
  ['afterSale', 11, 'fail', 3],
])('a %s in status %i: %s is operation %i', (kind, status, action, type) =>
  expect(operationType(kind, status, action)).toBe(type),
)

it.each([
  ['充电桩', '甲方提供-推广出库', '壁挂', false],
  ['充电桩立柱', '甲方提供-推广出库', '壁挂', false],
  ['充电桩立柱', '甲方提供-推广出库', '立柱：用户购买', false],
  ['充电桩立柱', '甲方提供-推广出库', '立柱：厂家提供', true],
  ['充电桩立柱', '甲方提供-推广出库', null, true],
  ['漏保', '安装人员自备-不出库', '壁挂', true],
  ['电缆', '其他', '壁挂', false],
])('%s, %s, %s is recorded: %s', (accessoriesType, deliveryMethod, installType, recorded) =>
  expect(isRecordedAccessory({ accessoriesType, deliveryMethod }, installType)).toBe(recorded),
)

it('finds a material customer also inside a longer id, and never without one', () => {
  expect(['C7', 'C1', 'C2', '', null].map((id) => isMaterialCustomer('C12,C7', id))).toEqual([
    true,
    true,
    false,
    false,
    false,
  ])
})

it('names only the levels that an address has', () =>
  expect(addressCodes({ proCode: '44', cityCode: '4403', areaCode: '' })).toBe('44,4403'))

it('takes unreadable business fields for none', () =>
  expect(businessJson({ workBussinessModel: { bussinessJson: '{"role' } })).toBeUndefined())
