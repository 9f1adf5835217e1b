import type { Feature } from '../feature'
import { goods } from '../data/stock'
import { envelope } from '../envelope'

export default {
  service: 'mall',
  controller(on) {
    on.post(
      'OutInterface/GetMultipleGoodsPriceByModel',
      { SettleId: 'text', GoodsId: 'list', GetType: 'number' },
      ({ given }) => envelope(given.GoodsId.map((GoodsId) => ({ GoodsId, GoodsPrice: 260 }))),
    )
    on.post(
      'OutInterface/GetGoodsPriceList',
      { custSettleId: 'text', orderType: 'number', goodsType: 'any?', goodsTypes: 'list?', Paging: 'record' },
      ({ given }) => {
        const types = given.goodsTypes ?? [given.goodsType]
        return envelope(goods.filter(({ GoodsType }) => types.map(String).includes(GoodsType)))
      },
    )
  },
} satisfies Feature
