import { envelope } from '../../envelope'
import type { Feature } from '../../feature'
import { settings } from '../../settings'

const wired = '有线定位终端 W200'
export const wireless = '无线定位终端 N35'

const price = (goodsId: string, goodsName: string, saleName: string, goodsPrice: number, more: object) => ({
  id: `P-${goodsId}`,
  goodsId,
  goodsName,
  saleName,
  goodsPrice,
  goodsType: 0,
  isInsurance: 0,
  ...more,
})
const insurance = (goodsType: number, name: string) => price(`I${goodsType}`, name, name, 0, { goodsType })

const prices = [
  price('G1', wired, '有线标准版 W200', 260, { isInsurance: 2 }),
  price('G2', wireless, '无线长待机版 N35', 198, {}),
  price('G3', wired, '有线保障版 W200', 460, { isInsurance: 1 }),
  insurance(1, '盗抢险三年期'),
  insurance(2, '责信险标准版'),
  insurance(25, `${settings.BRAND_ZELMO}保三年期`),
  insurance(27, `${settings.BRAND_PAVONO}安心版`),
]

/** The material of the two insurances in `withPolicy`; its properties say how long they run. */
const policy = 'M-POLICY'
const withPolicy = ['I1', 'I25']

/** What a settlement unit may order. */
export default {
  controller(on) {
    on.post(
      'InstallOrder/GetGoodsPriceListByMall',
      {
        custSettleId: 'text',
        goodsType: 'number',
        orderType: 'number?',
        priceTypes: 'list?',
        minValidityTime: 'text',
      },
      ({ given }) => prices.filter(({ goodsType }) => goodsType === given.goodsType),
    )
    on.post(
      'ProductCooperation/GetCoopProductsByModel',
      { custSettleId: 'text', coopProductName: 'text?' },
      () =>
        [wired, wireless].map((coopProductName, place) => ({
          id: `C-${place + 1}`,
          coopProductId: `CP-${place + 1}`,
          coopProductName,
        })),
    )

    on.at('mall').get('OutInterface/GetGoodsDetailsById', { id: 'text' }, ({ given }) =>
      envelope({
        GoodsDetails: withPolicy.includes(given.id)
          ? [{ MaterialId: policy, MaterialTypeCode: '030101' }]
          : null,
      }),
    )
    on.at('product')
      .when(({ given }) => given.id === policy)
      .get('v1/material/:id', { id: 'text' }, () => ({
        materialSpec: '200000',
        materialProperties: [{ propName: '保险服务期限', subDivisions: [{ propName: '3年' }] }],
      }))
    on.at('customer').get(
      'PexcrmInterFace/GetAuthorizationByNameAndCust',
      { name: 'text?', customerId: 'text' },
      () =>
        envelope([
          { Id: 'B1', RepaidName: '苏南银行无锡分行' },
          { Id: 'B2', RepaidName: '太湖汽车金融有限公司' },
        ]),
    )
    // The price is 4.40 yuan a year for every 10,000 yuan of the loan.
    on.at('mall').post(
      'OutInterface/GetZXPriceByFormula',
      { customerId: 'text', goodsType: 'number', loanAmount: 'any', serviceYears: 'number?' },
      ({ given }) => envelope(Math.round(Number(given.loanAmount) * (given.serviceYears ?? 0) * 0.044) / 100),
    )
  },
} satisfies Feature
