import { $api } from '@/shell/http'
import type { GoodsInfo, OrderHead } from './orders'

type Text = string | null

/** What an installation costs, and what belongs to it. */
export interface InstallPrice {
  GoodspriceExtra?: {
    id?: Text
    GoodsPrice?: number | null
    CompanyPackageLength?: number | Text
    Warranty?: number | Text
    PayPath?: Text
    FactoryBrand?: Text
    FactoryBrandCode?: Text
    SaleName?: Text
  } | null
  SettleInstallInfoList?: AccessoryClass[] | null
}

export interface AccessoryClass {
  MaterialClassName?: Text
  MaterialClassCode?: Text
  /** Who supplies it. */
  OutStockTypeName?: Text
}

export async function getInstallPrice(head: OrderHead, { brandCode, extraJsonModel }: GoodsInfo) {
  const reply = await $api.post<{ Data?: InstallPrice | null } | null>(
    `${config.MALLCENTER_BASEURL}OutInterface/GetChargeGoodsPriceInfo`,
    {
      CustSettleId: head.custSettleId,
      BrandCode: brandCode,
      CostLengthCode: extraJsonModel?.firstPartySettleLengthCode,
      UsePowerCode: extraJsonModel?.powerCode,
      ProCode: head.proCode,
      GoodsType: 29,
    },
    config.MALLCENTER_APPKEY,
  )
  return reply?.Data ?? null
}

/** A material as the product centre knows it. */
export interface Product {
  materialId: string
  mateName: string
  skuName?: Text
  /** 1: approved. */
  auditState?: number | null
  isDisable?: boolean | null
  materialPrice?: number | null
  materialType?: { typeName?: Text; typeCode?: Text } | null
  materialUnits?: Text
  isCodeSingle?: boolean | number | null
}

export const findProducts = async ({ skuName = '', classCode = '' }): Promise<Product[]> =>
  (await $api.get<Product[] | null>(`${config.PRODUCTCENTER_BASEURL}v1/materials/conditionsTopPagesize`, {
    skuName,
    classCode,
    pageSize: '99999',
  })) ?? []
