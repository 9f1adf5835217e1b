import { expect, test } from 'vitest'
import type { GoodsInfo, MaterialRow } from '@/api/charging/orders'
import * as rules from './pile'

const stored = { warehouseId: 'W11', materialNo: 'PC-1', materialId: 'M1', isCodeSingle: 1 }
const pileOf = (goods: GoodsInfo = { seller: 1 }, row: MaterialRow = {}): rules.Pile => ({
  head: { warehouseId: 'W1', custSettleId: 'J1' },
  goods,
  rows: [1, 2].map(() => ({ ...stored, ...row })),
})
const same = { Id: 'W11', WarehouseName: '甲仓', ParentId: 'W1' }
const other = { Id: 'W21', WarehouseName: '乙仓', ParentId: 'W2' }

test.each([
  ['a new installer has none', true, [], '', null, null],
  ['a new installer has one', true, [other], 'W2', 'W21', null],
  ['a new installer has several', true, [same, other], '', null, null],
  ['the stored one has none', false, [], 'W1', 'W11', 'PC-1'],
  ['the stored one has the same', false, [same], 'W1', 'W11', 'PC-1'],
  ['the stored one has another', false, [other], 'W2', 'W21', null],
  ['the stored one has several', false, [other, same], 'W1', 'W11', 'PC-1'],
])('warehouses: %s', (_, isNew, found, parent, warehouseId, materialNo) => {
  const pile = pileOf()
  if (isNew) rules.pickWarehouse(pile)
  rules.takeWarehouses(pile, found)
  expect(pile).toMatchObject({
    head: { warehouseId: parent },
    rows: Array(2).fill({ warehouseId, materialNo }),
  })
})

test('a stored code without a warehouse stays when the only one is taken', () => {
  const pile = pileOf({ seller: 0 }, { warehouseId: null })
  rules.takeWarehouses(pile, [other])
  expect(pile.rows[0]).toMatchObject({ warehouseId: 'W21', materialNo: 'PC-1' })
})

test.each<[string, number, (pile: rules.Pile) => void, MaterialRow]>([
  ['a warehouse', 0, (pile) => rules.pickWarehouse(pile, same), { materialId: 'M1', materialNo: null }],
  [
    'a material',
    1,
    (pile) => rules.pickMaterial(pile, { materialId: 'M2', mateName: '桩', isCodeSingle: false }),
    { materialId: 'M2', isCodeSingle: 0, materialNo: null, warehouseId: 'W11' },
  ],
  ['the power of a pile in escrow', 1, rules.dropEscrowMaterial, { materialId: null, isCodeSingle: null }],
  ['the power of our own pile', 0, rules.dropEscrowMaterial, stored],
])('what a change of %s leaves', (_, seller, change, left) => {
  const pile = pileOf({ seller })
  change(pile)
  expect(pile.rows).toMatchObject([left, left])
})

test.each([
  [1, true, { typed: false, lookedUp: true }],
  [1, false, { typed: true, lookedUp: true }],
  [0, true, { typed: true, lookedUp: false }],
])('the code of a material with coding %s, needed %s', (isCodeSingle, needed, entry) => {
  expect(rules.escrowEntry(pileOf(undefined, { isCodeSingle }), needed)).toEqual(entry)
})

test.each<[GoodsInfo, string[] | undefined, string | undefined]>([
  [{ seller: 0, goodsSource: 0 }, ['W11'], undefined],
  [{ seller: 0, goodsSource: 1 }, undefined, 'J1'],
  [{ seller: 1 }, ['W11'], undefined],
])('where the code of %j is looked up', (goods, warehouses, custSettleId) => {
  expect(rules.codeWarehouses(pileOf(goods))).toEqual(warehouses)
  expect(rules.codeQuery(pileOf(goods))).toEqual({ type: 3, materialIds: ['M1'], custSettleId })
})

test('only approved piles of the maker are offered', () => {
  const good = { materialId: 'M', mateName: '桩', skuName: '充电桩_甲牌', auditState: 1 }
  const bad = [{ skuName: '充电桩_乙牌' }, { skuName: null }, { auditState: 0 }, { isDisable: true }]
  expect(rules.escrowOptions([good, ...bad.map((flaw) => ({ ...good, ...flaw }))], '甲牌')).toEqual([good])
})
