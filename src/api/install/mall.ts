import { $api } from '@/shell/http'
import { getGoodsPriceList } from '../mall'

export type { MallGoods } from '../mall'

export interface GoodsQuery {
  settleId?: string | null
  goodsType?: string | null
  goodsTypes?: string[]
}

/** The first hundred goods of some types that a settlement unit may buy today. */
export const findGoods = ({ settleId, ...types }: GoodsQuery) =>
  getGoodsPriceList({
    minValidityTime: new Date().toLocaleDateString(),
    orderType: 1,
    custSettleId: settleId,
    ...types,
    Paging: { PageIndex: 1, PageSize: 100, NoCount: true },
  })

/** Closes the link by which the customer was to pay the order whose id is `uniqueValue`. */
export const closePaymentLink = (uniqueValue: string) =>
  $api.post<unknown>(
    `${config.MALLCENTER_BASEURL}OutInterface/ClosePaymentLink`,
    { uniqueValue },
    config.MALLCENTER_APPKEY,
  )
