import type { InstallPrice } from '@/api/charging/installation'
import type { GoodsInfo } from '@/api/charging/orders'

export function takePrice(service: GoodsInfo, { GoodspriceExtra: price }: InstallPrice) {
  if (!price) return
  Object.assign(service, { goodsPrice: price.GoodsPrice, saleName: price.SaleName, goodsPriceId: price.id })
  Object.assign((service.extraJsonModel ??= {}), {
    packageLength: price.CompanyPackageLength,
    projectWarrantyPeriod: price.Warranty,
    settleRoad: price.PayPath,
    factoryBrand: price.FactoryBrand,
    factoryBrandCode: price.FactoryBrandCode,
  })
}

/** The mall has no price for the power that was chosen. */
export function dropPrice(service: GoodsInfo) {
  Object.assign(service, { saleName: null, goodsPriceId: null })
  Object.assign((service.extraJsonModel ??= {}), {
    packageLength: null,
    projectWarrantyPeriod: null,
    settleRoad: null,
  })
}
