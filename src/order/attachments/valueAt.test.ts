import { describe, expect, it } from 'vitest'
import { valueAt } from './valueAt'

const order = {
  orderType: '0101',
  empty: '',
  deleted: 0,
  isFine: false,
  nothing: null,
  codes: ['A', 'B'],
  workOrderInfo: { customerId: 'C1', 'odd name': 'x' },
  goods: [
    { id: 'G1', rows: [{ no: 1 }, { no: 2 }] },
    { id: 'G2', rows: [] },
  ],
}

describe('valueAt', () => {
  it.each([
    ['orderType', '0101'],
    ['workOrderInfo.customerId', 'C1'],
    ["workOrderInfo['odd name']", 'x'],
    ['goods[1].id', 'G2'],
    ['goods[*].id', 'G1,G2'],
    ['goods[*].rows[*].no', '1,2'],
    ['codes', 'A,B'],
    ['deleted', '0'],
    ['isFine', 'false'],
    ['empty', ''],
    ['nothing', ''],
    ['missing.deeper', ''],
    ['goods[7].id', ''],
    ['workOrderInfo', ''],
    ['constructor.name', ''],
    ['goods[?(@.id)].id', ''],
    ['goods[(@.length-1)].id', ''],
    ['..id', ''],
    ['', ''],
  ])('finds %s', (path, value) => expect(valueAt(order, path)).toBe(value))
})
