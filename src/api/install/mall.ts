import { $api } from '@/shell/http'

/** Goods as the mall sells them to a settlement unit. */
export interface MallGoods {
  /** The price. */
  Id?: string | null
  GoodsId: string
  GoodsName: string
  SaleName?: string | null
  GoodsPrice?: number | null
}

export interface GoodsQuery {
  settleId?: string | null
  goodsType?: string | null
  goodsTypes?: string[]
}

/** The first hundred goods of some types that a settlement unit may buy today. */
export async function findGoods({ settleId, ...types }: GoodsQuery): Promise<MallGoods[]> {
  const reply = await $api.post<{ Data?: MallGoods[] | null } | null>(
    `${config.MALLCENTER_BASEURL}OutInterface/GetGoodsPriceList`,
    {
      minValidityTime: new Date().toLocaleDateString(),
      orderType: 1,
      custSettleId: settleId,
      ...types,
      Paging: { PageIndex: 1, PageSize: 100, NoCount: true },
    },
    config.MALLCENTER_APPKEY,
  )
  return reply?.Data ?? []
}
