import { getPileGoods } from '@/api/charging/goods'
import type { MallGoods } from '@/api/mall'
import { GoodsSource } from '@/order/codes'
import { toast } from '@/shell/notice'

/** Which values of a product's `OrderType` belong to a source; 3 belongs to both. */
const soldAs: Record<number, unknown[]> = { [GoodsSource.branch]: [1, 3], [GoodsSource.wholesale]: [2, 3] }

/** The piles that a settlement unit can buy from a source. One request per unit serves all sources. */
export function createPileOffer() {
  let known: { unit: string; goods: MallGoods[] } | undefined

  return async (unit?: string | null, source?: number | null): Promise<MallGoods[]> => {
    if (source == null) {
      toast('请选择桩来源')
      return []
    }
    if (!unit) return []
    const goods = known?.unit === unit ? known.goods : await getPileGoods(unit)
    if (goods.length) known = { unit, goods }
    else toast('抱歉,你查询的商品不存在')
    return goods.filter(({ OrderType }) => soldAs[source]?.includes(OrderType))
  }
}
