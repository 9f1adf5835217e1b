import type { AddOrderInfo, Receiver } from '@/api/install/creation'
import { addToStore } from '@/shell/store'

const blank = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, null])) as Record<Name, null>

interface Records {
  addOrderInfo: AddOrderInfo
  businessPersonInfo: {
    showBusinessSelection: boolean
    changePersonInfo: Receiver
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

/** The records of a new order, which only the screens of creation load. */
export const creationStore = addToStore(startValues, ({ records, merge }) => ({
  setAddOrderInfo: merge('addOrderInfo'),
  clearAddOrderInfo: () => clear(records.addOrderInfo),
  setBusinessPersonInfo: merge('businessPersonInfo'),
}))

/** Edited in place by both parts of the form and by the choice of subjects. */
export const form = creationStore.addOrderInfo
