import type { InstallPrice } from '@/api/charging/products'
import type { GoodsInfo } from '@/api/charging/orders'

export function takePrice(service: GoodsInfo, price: NonNullable<InstallPrice['GoodspriceExtra']>) {
  service.goodsPrice = price.GoodsPrice
  service.saleName = price.SaleName
  service.goodsPriceId = price.id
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
  service.saleName = null
  service.goodsPriceId = null
  Object.assign((service.extraJsonModel ??= {}), {
    packageLength: null,
    projectWarrantyPeriod: null,
    settleRoad: null,
  })
}
