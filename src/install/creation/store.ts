import type { AddOrderInfo, Receiver } from '@/api/install/creation'
import { addToStore } from '@/shell/store'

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
    goodsSource: null,
    insuranceName: null,
    insuranceType: null,
    workOrderInfo: {
      appCode: null,
      customerId: null,
      customerName: null,
      custStoreId: null,
      custStoreName: null,
      custSettleId: null,
      custSettleName: null,
      custCoopType: null,
      orderType: config.ORDERTYPECODE_INSTALL,
      orderTypeName: '自营安装',
      installTime: null,
      remark: null,
      sourceType: 0,
      balanceTypeName: null,
      proCode: null,
      proName: null,
      cityCode: null,
      cityName: null,
      areaCode: null,
      areaName: null,
      installAddress: null,
      linkMan: null,
    },
    workCarInfo: { carFullName: null, carType: null },
    workServiceInfo: { privoder: null, serviceType: null },
    workCreditInfo: {},
    workFeeInfo: {},
    remarkInfo: {},
    workGoodsInfo: [],
    custColumnInfo: [],
    workTagInfo: { typeCode: null, typeName: null },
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

/** The records of a new order, in a file of their own so that only the screens of creation load them. */
export const creationStore = addToStore(startValues, ({ records, merge }) => ({
  setAddOrderInfo: merge('addOrderInfo'),
  clearAddOrderInfo: () => clear(records.addOrderInfo),
  setBusinessPersonInfo: merge('businessPersonInfo'),
}))

/** The new order. Both parts of its form and the screen of service subjects edit it in place. */
export const form = creationStore.addOrderInfo
