import { $api } from '@/shell/http'
import type { Store } from './customers'
import type { GoodsLine, OrderRecord } from './install/orderRecord'

/** Who pays for the orders of a store. */
export interface SettlementUnit {
  Id: string
  CustName: string
  IsCustomer?: number | null
  /** 1: buys the goods of the mall; any other: products of a cooperation. */
  HardwareSupplier?: number | null
  BalanceTypeName?: string | null
}

interface Reply<T> {
  Data?: T | null
  AllMessages?: string | null
}

type MatchedUnit = Omit<SettlementUnit, 'Id' | 'CustName'> & { CustSettleId: string; CustSettleName: string }

const customerCenter = (path: string) => `${config.CUSTOMERCENTER_BASEURL}ZupInterFace/${path}`

/** The stores that may be meant by the name that the client gave with the order. */
export async function matchStores({ workOrderInfo: order, custColumnInfo }: OrderRecord): Promise<Store[]> {
  const reply = await $api.post<Reply<Store[]> | null>(
    customerCenter('GetMatchStoreAsync'),
    {
      customerId: order.customerId,
      custName: order.customerName,
      storeName: order.preCustStoreName,
      markField: storeMark(custColumnInfo) ?? '',
      installProvince: order.proName,
      installCity: order.cityName,
      remark: order.remark,
    },
    config.CUSTOMERCENTER_APPKEY,
  )
  return reply?.Data ?? []
}

/** What else the client said about the store. */
export const storeMark = (columns: OrderRecord['custColumnInfo']) =>
  columns?.find(({ typeName }) => typeName === '标记')?.value

/** The unit that is fixed to pay for a store, or null. Dispatch and acceptance spell `SystemName` with a capital. */
export async function getOwnUnit(
  storeId: string,
  system: { systemName: 1 } | { SystemName: 1 } = { systemName: 1 },
): Promise<SettlementUnit | null> {
  const reply = await $api.post<Reply<MatchedUnit> | null>(
    customerCenter('GetCustSettleId'),
    { id: storeId, ...system },
    config.CUSTOMERCENTER_APPKEY,
  )
  const unit = reply?.Data
  return unit ? { ...unit, Id: unit.CustSettleId, CustName: unit.CustSettleName } : null
}

/** All units that may pay for a store. */
export async function getUnits(storeid: string): Promise<SettlementUnit[]> {
  const reply = await $api.get<Reply<SettlementUnit[]> | null>(
    customerCenter('GetCustInfoListByStoreId'),
    { storeid, enable: true, searchname: '' },
    config.CUSTOMERCENTER_APPKEY,
  )
  return reply?.Data ?? []
}

/** What a unit pays for goods of the mall. */
export const getGoodsPrices = (SettleId: string, GoodsId: (string | null | undefined)[]) =>
  $api.post<Reply<{ GoodsId?: string | null }[]> | null>(
    `${config.MALLCENTER_BASEURL}OutInterface/GetMultipleGoodsPriceByModel`,
    { SettleId, GoodsId, GetType: 0 },
    config.MALLCENTER_APPKEY,
  )

/** Refused when the unit has no cooperation for one of the goods. */
export const checkCoopProducts = (CustSettleId: string, goods: GoodsLine[]) =>
  $api.post<unknown>('ProductCooperation/CheckSettleCoopProduct', {
    CustSettleId,
    CheckCoopProductDetail: goods.map(({ coopProductId, brandId }) => ({
      CoopProductId: coopProductId,
      BrandId: brandId,
    })),
  })
