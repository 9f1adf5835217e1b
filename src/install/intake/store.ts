import type { GoodsLine } from '@/api/install/orderRecord'
import { addToStore } from '@/shell/store'
import { appStore as installStore, type Car } from '../store'

type Texts<Names extends string> = { [Name in Names]: string | null }

const blank = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, null])) as Record<Name, null>

/** The form of a new order; creation posts it as it is. */
export interface AddOrderInfo {
  goodsMark: boolean | null
  lockCust: boolean | null
  lockStore: boolean | null
  settleMark?: boolean | null
  isShowBusiness?: boolean | null
  currentPosition: number | null
  goodsSource: number | null
  insuranceName: string | null
  insuranceType: number | null
  workOrderInfo: Texts<
    | 'appCode'
    | 'customerId'
    | 'customerName'
    | 'custStoreId'
    | 'custStoreName'
    | 'custSettleId'
    | 'custSettleName'
    | 'balanceTypeName'
    | 'installTime'
    | 'remark'
    | 'proCode'
    | 'proName'
    | 'cityCode'
    | 'cityName'
    | 'areaCode'
    | 'areaName'
    | 'installAddress'
    | 'linkMan'
  > & {
    orderType: string
    orderTypeName: string
    custCoopType: number | null
    sourceType: number | null
    custStoreCode?: string | null
    isCustomer?: number | boolean | null
    linkTel?: string | null
  }
  workCarInfo: Partial<Car> &
    Partial<Texts<'plateNumber' | 'vinNumber' | 'userName' | 'userTel' | 'engineNumber'>> & {
      carFullName: string | null
      carType: number | null
    }
  workServiceInfo: { privoder: number | null; serviceType: number | null }
  /** Nothing for a car without insurance. */
  workCreditInfo: {
    idType?: number | null
    idNumber?: string | null
    ticketPrice?: string | null
    payType?: number | null
    loanPeriod?: string | number | null
    loanPrice?: string | number | null
  } | null
  workFeeInfo: { payType?: number | null; payTypeName?: string | null }
  remarkInfo: { type?: number | null; remark?: string | null }
  workGoodsInfo: Partial<GoodsLine>[]
  custColumnInfo: { typeCode: string; typeName: string; value: string }[]
  workTagInfo: Texts<'typeCode' | 'typeName'>
}

interface Records {
  addOrderInfo: AddOrderInfo
  businessPersonInfo: {
    showBusinessSelection: boolean
    changePersonInfo: { userId?: string; userName?: string; loginName?: string }
  }
}

const startValues: Records = {
  addOrderInfo: {
    goodsMark: false,
    lockCust: false,
    lockStore: false,
    currentPosition: 0,
    ...blank('goodsSource', 'insuranceName', 'insuranceType'),
    workOrderInfo: {
      ...blank('appCode', 'customerId', 'customerName', 'custStoreId', 'custStoreName'),
      ...blank('custSettleId', 'custSettleName', 'custCoopType'),
      orderType: config.ORDERTYPECODE_INSTALL,
      orderTypeName: '自营安装',
      ...blank('installTime', 'remark'),
      sourceType: 0,
      ...blank('balanceTypeName', 'proCode', 'proName', 'cityCode', 'cityName', 'areaCode', 'areaName'),
      ...blank('installAddress', 'linkMan'),
    },
    workCarInfo: blank('carFullName', 'carType'),
    workServiceInfo: blank('privoder', 'serviceType'),
    workCreditInfo: {},
    workFeeInfo: {},
    remarkInfo: {},
    workGoodsInfo: [],
    custColumnInfo: [],
    workTagInfo: blank('typeCode', 'typeName'),
  },
  businessPersonInfo: { showBusinessSelection: false, changePersonInfo: {} },
}

const kept = ['orderType', 'orderTypeName']
const isRecord = (value: unknown): value is object =>
  Object.prototype.toString.call(value) === '[object Object]'

/** Empties a form in place; the chosen order type survives. */
function clear(form: object): void {
  const fields = form as Record<string, unknown>
  for (const [name, value] of Object.entries(fields)) {
    if (Array.isArray(value)) fields[name] = []
    else if (isRecord(value)) clear(value)
    else if (!kept.includes(name)) fields[name] = null
  }
}

/** The install line's store with the form of a new order, which only the screens of creation load. */
export const appStore = Object.assign(
  installStore,
  addToStore(startValues, ({ records, merge }) => ({
    setAddOrderInfo: merge('addOrderInfo'),
    clearAddOrderInfo: () => clear(records.addOrderInfo),
    setBusinessPersonInfo: merge('businessPersonInfo'),
  })),
)
