import { describe, expect, it, vi } from 'vitest'
import { unitRefusal } from './unitRefusal'

let answer: unknown
const sent: unknown[] = []
vi.stubGlobal('fetch', async (address: string, { body }: { body: string }) => {
  sent.push([address.split('/').pop(), JSON.parse(body)])
  return new Response(JSON.stringify(answer))
})

const goods = [
  { workGoodsInfo: { goodsId: 'G1', coopProductId: 'CP1', brandId: 'B1' } },
  { workGoodsInfo: { goodsId: '', coopProductId: 'CP2', brandId: 'B2' } },
]
const noPrices = '请确认该结算单位是否已搭建商品价格'

describe('a settlement unit', () => {
  it.each([
    ['has a price for the goods', { Data: [{ GoodsId: 'CP2' }] }, undefined],
    ['has a price for other goods', { Data: [{ GoodsId: 'G1' }, { GoodsId: 'G9' }] }, noPrices],
    ['has no prices', { Data: [], AllMessages: '未维护价格' }, '未维护价格'],
    ['has no prices and no reason', { Data: null }, noPrices],
  ])('that buys from the mall %s', async (_, reply, refusal) => {
    answer = reply
    expect(await unitRefusal({ Id: 'J1', CustName: '', HardwareSupplier: 1 }, goods)).toBe(refusal)
    expect(sent.pop()).toEqual([
      'GetMultipleGoodsPriceByModel',
      { SettleId: 'J1', GoodsId: ['G1', 'CP2'], GetType: 0 },
    ])
  })

  it('is checked for its cooperation otherwise', async () => {
    answer = null
    expect(await unitRefusal({ Id: 'J1', CustName: '', HardwareSupplier: 2 }, goods)).toBeUndefined()
    expect(sent.pop()).toEqual([
      'CheckSettleCoopProduct',
      {
        CustSettleId: 'J1',
        CheckCoopProductDetail: [
          { CoopProductId: 'CP1', BrandId: 'B1' },
          { CoopProductId: 'CP2', BrandId: 'B2' },
        ],
      },
    ])
  })
})
