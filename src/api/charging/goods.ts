import { getGoodsPriceList } from '../mall'

/** The piles that a settlement unit may buy today. */
export const getPileGoods = (custSettleId: string) =>
  getGoodsPriceList({
    minValidityTime: new Date().toLocaleDateString(),
    custSettleId,
    goodsType: 0,
    goodsTypes: [0],
    Paging: { PageIndex: 1, PageSize: 100, NoCount: true },
  })

/** The after-sale services that a settlement unit may buy for these subjects. */
export const getServiceGoods = (custSettleId: string, ServiceSubCodes: string[]) =>
  getGoodsPriceList({
    OrderType: 1,
    goodsType: 32,
    custSettleId,
    ServiceSubCodes,
    MinValidityTime: new Date().toISOString(),
  })
