import type { Controller } from '../api'

export const productCooperation: Controller = (on) => {
  on.post(
    'ProductCooperation/CheckSettleCoopProduct',
    { CustSettleId: 'text', CheckCoopProductDetail: 'list' },
    () => null,
  )
  on.post('ProductCooperation/GetBrandNameByModel', { CustSettleId: 'text', coopProductId: 'text?' }, () => [
    { brandId: 'DD0999999991', brandCode: 'PP001001', brandName: 'Varnok' },
    { brandId: 'DD0000000102', brandCode: 'PP001002', brandName: '其他品牌' },
  ])
}
