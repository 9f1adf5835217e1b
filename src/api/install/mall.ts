import { $api, ApiFailure } from '@/shell/http'

/** Goods as the mall sells them to a settlement unit. */
export interface MallGoods {
  /** The price. */
  Id?: string | null
  GoodsId: string
  GoodsName: string
  SaleName?: string | null
  GoodsPrice?: number | null
  GoodsType?: number | string | null
}

export interface GoodsQuery {
  settleId?: string | null
  goodsType?: string | null
  goodsTypes?: string[]
}

/** The first hundred goods of some types that a settlement unit may buy today. */
export async function findGoods({ settleId, ...types }: GoodsQuery): Promise<MallGoods[]> {
  const reply = await $api.post<{
    HasErrors?: boolean
    AllMessages?: string
    Data?: MallGoods[] | null
  } | null>(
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
  // The mall refuses inside a successful reply; that is no empty list.
  if (reply?.HasErrors) throw new ApiFailure('Refused', { status: 200, headers: new Headers(), data: reply })
  return reply?.Data ?? []
}

/** The link that the customer was given to pay an order by no longer works. */
export const closePaymentLink = (uniqueValue: string) =>
  $api.post<unknown>(
    `${config.MALLCENTER_BASEURL}OutInterface/ClosePaymentLink`,
    { uniqueValue },
    config.MALLCENTER_APPKEY,
  )
