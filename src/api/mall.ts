import { $api, ApiFailure } from '@/shell/http'

/** Goods as the mall sells them to a settlement unit. */
export interface MallGoods {
  /** The id of the price, not of the goods. */
  Id?: string | null
  GoodsId: string
  GoodsName: string
  SaleName?: string | null
  GoodsPrice?: number | null
  GoodsType?: number | string | null
  /** 1 from a branch warehouse, 2 wholesale, 3 both. */
  OrderType?: number | null
}

/** `query` is posted as it is: each business line spells its keys in its own way. */
export async function getGoodsPriceList(query: object): Promise<MallGoods[]> {
  const reply = await $api.post<{ HasErrors?: boolean; Data?: MallGoods[] | null } | null>(
    `${config.MALLCENTER_BASEURL}OutInterface/GetGoodsPriceList`,
    query,
    config.MALLCENTER_APPKEY,
  )
  // The mall reports a refusal in a reply with status 200: it must not pass for an empty list.
  if (reply?.HasErrors) throw new ApiFailure('Refused', { status: 200, headers: new Headers(), data: reply })
  return reply?.Data ?? []
}
