import { expect, test } from 'vitest'
import type { Accessory } from '@/api/charging/orders'
import { Delivery, InstallType } from '../codes'
import {
  accessoryFault,
  brandsOf,
  markUnused,
  presetPost,
  sentAccessory,
  sizesOf,
  takeBrand,
} from './accessories'

const filled = { actualUsage: 2, brand: '甲', specifications: '40A' }
const post = { accessoriesType: '充电桩立柱', deliveryMethod: Delivery.client }
const breaker = { accessoriesType: '漏保', deliveryMethod: Delivery.installer }

test.each<[Accessory, string[]]>([
  [post, ['厂牌']],
  [{ ...post, deliveryMethod: Delivery.installer }, ['厂牌', '其他']],
  [breaker, ['甲', '其他']],
  [{ ...breaker, deliveryMethod: Delivery.client }, ['甲']],
  [{ ...breaker, accessoriesType: '电缆' }, []],
])('the brands of %j', (row, names) => {
  const dictionary = [{ name: '漏保', children: [{ name: '甲' }, { name: '其他' }] }]
  expect(brandsOf(row, dictionary, '厂牌').map(({ name }) => name)).toEqual(names)
})

test("a breaker's size goes with its brand, and an unused row is emptied", () => {
  const row: Accessory = { ...breaker, ...filled, brandList: [{ name: '乙', children: [{ name: '63A' }] }] }
  expect(sizesOf(row)).toEqual([])
  takeBrand(row, '乙')
  expect([row.specifications, sizesOf(row)]).toEqual([null, [{ name: '63A' }]])
  markUnused(row, true)
  expect(row).toMatchObject({ brand: null, actualUsage: null })
})

test.each([
  [InstallType.makersPost, null, 1],
  [InstallType.makersPost, 0, 1],
  [InstallType.makersPost, 3, 3],
  [InstallType.wall, 0, null],
])('the post under %s with usage %s', (type, actualUsage, preset) => {
  const rows = [
    { ...post, deliveryMethod: '其他', actualUsage: null },
    { ...post, actualUsage },
  ]
  presetPost(rows, type)
  expect(rows.map((row) => row.actualUsage)).toEqual([null, preset])
})

test.each<[Accessory, string | undefined]>([
  [{}, undefined],
  [{ brand: null, specifications: null }, '请选择品牌'],
  [{ brand: '其他', specifications: null }, '请填写具体品牌'],
  [{ specifications: '', actualUsage: 0 }, '请选择规格'],
  [{ actualUsage: '0' }, '请填写实际用量'],
])('a row with %j: %s', (change, text) => expect(accessoryFault({ ...filled, ...change })).toBe(text))

test.each<[Accessory, string, Accessory]>([
  [
    { ...post, ...filled },
    InstallType.wall,
    { notUsed: null, actualUsage: null, brand: null, specifications: null },
  ],
  [{ ...post, ...filled, notUsed: null }, InstallType.makersPost, { ...filled, notUsed: false }],
  [{ ...breaker, actualUsage: 0, unit: '个' }, InstallType.wall, { actualUsage: null, unit: '个' }],
])('%j is sent under %s', (row, type, sent) => {
  expect(sentAccessory(Object.freeze(row), type)).toMatchObject(sent)
})
