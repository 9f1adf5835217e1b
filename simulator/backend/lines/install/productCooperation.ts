import type { Feature } from '../../feature'

export default {
  controller(on) {
    on.post(
      'ProductCooperation/CheckSettleCoopProduct',
      { CustSettleId: 'text', CheckCoopProductDetail: 'list' },
      () => null,
    )
    on.post(
      'ProductCooperation/GetBrandNameByModel',
      { CustSettleId: 'text?', custSettleId: 'text?', coopProductId: 'text?' },
      () => [
        { brandId: 'DD0999999991', brandCode: 'PP001001', brandName: 'Varnok' },
        { brandId: 'DD0000000102', brandCode: 'PP001002', brandName: '其他品牌' },
      ],
    )
  },
} satisfies Feature
