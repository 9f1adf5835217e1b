import { $api } from '@/shell/http'
import type { DictionaryEntry } from '../dictionary'

/** A spare part; those without a parent stand at the top of their tree. */
export interface Part {
  id?: string | null
  code?: string | null
  name?: string | null
  parentCode?: string | null
}

/** One piece of a part that was used. */
export type UsedPart = Part & { workFixPartsId?: string | null }

/** Goods that the customer can buy for a replacement, as the mall offers them. */
export interface PaidOffer {
  SaleName?: string | null
  GoodsId?: string | null
  GoodsName?: string | null
  GoodsPriceId?: string | null
  GoodsPrice?: number | null
  GoodsType?: number | string | null
}

/** Goods that the customer buys for a replacement, as the order keeps them. */
export interface PaidGoods {
  /** The new pieces that the goods pay for carry it as their `workFixGoodsId`. */
  id?: string | null
  fixType?: number | null
  saleName?: string | null
  goodsId?: string | null
  goodsName?: string | null
  goodsPriceId?: string | null
  goodsPrice?: number | null
  goodsType?: number | string | null
}

type RepairItem = PaidOffer & { FixType?: number | null }

export type FixPlan = DictionaryEntry & { text: string; fixPlanFunCode: string }

/** What a row has in an overhaul, beside its `fixDetailInfo`. */
export interface OverhaulWork {
  workFixParts?: Part[] | null
  workFixPartsRelation?: UsedPart[] | null
  otherGoodsInfos?: RepairItem[] | null
  fixGoodsInfo?: PaidGoods | null
  /** This field and those below are worked out by the form. */
  fixTypeList?: FixPlan[]
  fixDetailParts?: string
  isEscrow?: boolean
  showPayGoodsList?: boolean
  payGoodsPriceList?: PaidOffer[]
}

const askMall = async <Data>(path: string, body: unknown) =>
  (
    await $api.post<{ Data?: Data | null } | null>(
      config.MALLCENTER_BASEURL + path,
      body,
      config.MALLCENTER_APPKEY,
    )
  )?.Data

type Id = string | null | undefined

/** `PayListType`: 1 device and card, 2 the device, 3 the card. */
export const getPaidOffers = async (MaterialTypeCode: Id, CustSettleId: Id, PayListType: number) =>
  (await askMall<PaidOffer[]>('OutInterfaceByQnsc/GetGoodsPriceListByPay', {
    MaterialTypeCode,
    CustSettleId,
    PayListType,
  })) ?? []

/** The materials that an offer consists of. */
export const getPaidPieces = (CustomerId: Id, GoodsPriceId: Id) =>
  askMall<{ MaterialTypeCode?: Id; MaterialId?: Id }[]>('OutInterfaceByQnsc/GetGoodsPriceDetailByPay', {
    CustomerId,
    GoodsPriceId,
  })

/** The ids of the materials that a client accepts in place of another one. */
export const getSubstituteIds = async (CustId: Id, MaterielId: Id) =>
  (
    await askMall<{ MaterielIds?: string[] | null }>('OutInterface/GetReplaceMaterielByQuery', {
      CustId,
      MaterielId,
    })
  )?.MaterielIds
