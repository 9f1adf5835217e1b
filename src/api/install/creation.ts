import { $api } from '@/shell/http'
import type { Customer, CustomerFields, Store } from '../customers'
import type { RegionFields } from '../districts'
import type { Brand } from './devices'
import type { CarInfo, GoodsLine } from './orderRecord'

/** The form of a new order. It is posted whole, with the fields that only the screens need. */
export interface AddOrderInfo {
  /** The subjects were confirmed on their screen. */
  goodsMark: boolean | null
  /** The user's role fixes the customer. */
  lockCust: boolean | null
  /** The user's role fixes the store: he can choose only that one or its branches. */
  lockStore: boolean | null
  /** A store has offered several settlement units. */
  settleMark?: boolean | null
  isShowBusiness?: boolean | null
  /** How far the page was scrolled when another screen came over it. */
  currentPosition: number | null
  /** Of the mall's goods: 0 from a branch warehouse, 1 wholesale. */
  goodsSource: number | null
  insuranceName: string | null
  insuranceType: number | null
  workOrderInfo: NewOrderHead
  workCarInfo: CarInfo
  workServiceInfo: { privoder: number | null; serviceType: number | null }
  /** Null when the order has no insurance. */
  workCreditInfo: CreditInfo | null
  workFeeInfo: { payType?: number | null; payTypeName?: string | null }
  /** Why the order is settled in another way than its settlement unit usually settles. */
  remarkInfo: { type?: number | null; remark?: string | null }
  workGoodsInfo: Subject[]
  custColumnInfo: { typeCode: string; typeName: string; value: string }[]
  workTagInfo: { typeCode: string | null; typeName: string | null }
}

export interface NewOrderHead extends CustomerFields, RegionFields {
  /** The customer's own number for the order. */
  appCode: string | null
  orderType: string
  orderTypeName: string
  /** 1: the settlement unit buys goods of the mall; any other: products of a cooperation. */
  custCoopType: number | null
  /** How the settlement unit usually settles. */
  balanceTypeName: string | null
  sourceType: number | null
  installTime: string | null
  installAddress: string | null
  remark: string | null
  linkMan: string | null
  linkTel?: string | null
}

interface CreditInfo {
  /** 1 identity card, 2 social credit code, 3 another document. */
  idType?: number | null
  idNumber?: string | null
  ticketPrice?: string | null
  /** 1 instalments, 2 in full. */
  payType?: number | null
  /** Months. */
  loanPeriod?: number | null
  loanPrice?: string | null
}

/** A goods or product that the order is to deliver, or the insurance that goes with one. */
export interface Subject {
  workGoodsInfo: GoodsLine & { isInsurance?: PriceRow['isInsurance'] }
  workInsurInfo?: InsuranceInfo
  /** Ties a goods to its insurance. */
  groupCode?: number
  showGood?: boolean
  showInsurance?: boolean
  showBrand?: boolean
}

export interface InsuranceInfo {
  insuranceType: number | null
  /** Years of extension. */
  delayNum?: number
  insurFeePrice?: string | null
  /** The first beneficiary. */
  repaidId?: string | null
  repaidName?: string | null
  /** Years. */
  insurancePeriod?: number | null
  pilferPrice?: string | null
  /** The premium. */
  liabilityPrice?: number
}

export interface Receiver {
  userId?: string | null
  userName?: string | null
  loginName?: string | null
}

interface Reply<T> {
  Data?: T | null
  AllMessages?: string | null
}

const customerCenter = (path: string) => config.CUSTOMERCENTER_BASEURL + path
const mall = (path: string) => `${config.MALLCENTER_BASEURL}OutInterface/${path}`

export const getDepartmentStore = (departid: string) =>
  $api.get<Reply<Store & { CustomerId: string; CustName: string }> | null>(
    customerCenter('ZupInterFace/GetCustStoreInfoBydepartId'),
    { departid },
    config.CUSTOMERCENTER_APPKEY,
  )

export const getChildStores = (storeId: string) =>
  $api.post<Reply<Store[]> | null>(
    customerCenter('ZupInterFace/GetChildStoreById'),
    { paging: { pageIndex: 1, pageSize: 500 }, storeId },
    config.CUSTOMERCENTER_APPKEY,
  )

export const getDepartmentCustomer = (departid: string) =>
  $api.get<Reply<Customer> | null>(
    customerCenter('ZupInterFace/GetCustActivesInfoByDepartId'),
    { departid },
    config.CUSTOMERCENTER_APPKEY,
  )

export const isAppCodeFree = ({ appCode, customerId, orderType }: NewOrderHead) =>
  $api.get<unknown>('Order/ValidAppCodeForApp', { appCode, customerId, orderType })

export interface PriceQuery {
  custSettleId?: string | null
  /** 1 from a branch warehouse, 2 wholesale. */
  orderType?: number
  goodsType: number
  priceTypes?: number[]
}

export interface PriceRow {
  id: string
  goodsId: string
  goodsName: string
  saleName?: string | null
  goodsPrice?: number | null
  goodsType: number
  /** 0 without insurance, 1 only with one, 2 as the customer likes. */
  isInsurance?: number | null
}

export const getPriceList = (query: PriceQuery) =>
  $api.post<PriceRow[] | null>('InstallOrder/GetGoodsPriceListByMall', {
    ...query,
    minValidityTime: new Date().toLocaleDateString(),
  })

export interface CoopProduct {
  coopProductId: string
  coopProductName?: string | null
}

export const getCoopProducts = (custSettleId?: string | null) =>
  $api.post<CoopProduct[] | null>('ProductCooperation/GetCoopProductsByModel', {
    custSettleId,
    coopProductName: '',
  })

/** The same as `getBrands` in devices.ts, which spells `CustSettleId` with a capital. */
export const getProductBrands = (custSettleId: string, coopProductId: string) =>
  $api.post<Brand[] | null>('ProductCooperation/GetBrandNameByModel', { custSettleId, coopProductId })

/** The materials of which a goods is made. */
export async function getGoodsDetails(id?: string | null) {
  type Detail = { MaterialId: string; MaterialTypeCode?: string | null }
  const reply = await $api.get<Reply<{ GoodsDetails?: Detail[] | null }> | null>(
    mall('GetGoodsDetailsById'),
    { id },
    config.MALLCENTER_APPKEY,
  )
  return reply?.Data?.GoodsDetails ?? []
}

export interface Beneficiary {
  Id: string
  RepaidName: string
}

export const getBeneficiaries = (customerId?: string | null) =>
  $api.get<Reply<Beneficiary[]> | null>(
    customerCenter('PexcrmInterFace/GetAuthorizationByNameAndCust'),
    { name: '', customerId },
    config.CUSTOMERCENTER_APPKEY,
  )

/** The premium of an insurance that covers a loan. */
export async function getliabilityPrice(form: AddOrderInfo, { workGoodsInfo, workInsurInfo }: Subject) {
  const reply = await $api.post<Reply<unknown> | null>(
    mall('GetZXPriceByFormula'),
    {
      compenUnitId: workInsurInfo?.repaidId,
      carType: form.workCarInfo.carType,
      customerId: form.workOrderInfo.customerId,
      custStoreId: form.workOrderInfo.custStoreId,
      goodsType: workGoodsInfo.goodsType,
      loanAmount: form.workCreditInfo?.loanPrice,
      invoicingPrice: form.workCreditInfo?.ticketPrice,
      serviceYears: workInsurInfo?.insurancePeriod,
    },
    config.MALLCENTER_APPKEY,
  )
  return typeof reply?.Data === 'number' ? reply.Data : undefined
}

export const isPrepaid = (form: AddOrderInfo) => $api.post<unknown>('InstallOrder/CheckCustBalanceType', form)

/** `vinCheckWarn`: another order has the same VIN. */
export const addOrder = (form: AddOrderInfo) =>
  $api.post<{ workOrderInfo: { id: string }; vinCheckWarn?: unknown }>('InstallOrder/AddOrder', form)

export const startReceiveByAuto = (workOrderId: string, receiver: Receiver) =>
  $api.post<unknown>('order/StartReceiveByAuto', { workOrderId, ...receiver, targetStatus: 6 })

export const submitWorkflow = (TargetEntityId: string, WorkflowItemCode?: string | null) =>
  $api.post<unknown>('WorkflowRuntime/Submit', { TargetEntityId, WorkflowItemCode })
