import { $api } from '@/shell/http'
import type { OrderRecord } from './orderRecord'

export interface Warehouse {
  Id: string
  Name: string
}

/** Our own people take devices from the warehouses in their charge, a client's team from those of its store. */
async function askForTeam<Data>(action: string, { workOrderInfo, workServiceInfo }: OrderRecord) {
  type Reply = { Data?: Data | null } | null
  const address = `${config.WAREHOUSECENTER_BASEURL}OutwardInterface/${action}`
  const key = config.WAREHOUSECENTER_APPKEY
  const store = { MainPart: 0, CustomerId: workOrderInfo.customerId, CustStoreId: workOrderInfo.custStoreId }
  const reply = await (workServiceInfo?.privoder === 0
    ? $api.get<Reply>(`${address}ByLoginName`, { LoginName: workServiceInfo.serviceCode }, key)
    : $api.post<Reply>(`${address}ByCustomer`, store, key))
  return reply?.Data ?? undefined
}

export const getDefaultWarehouse = (order: OrderRecord) => askForTeam<Warehouse>('GetDefaultWareHouse', order)

/** Undefined when the warehouse service gives no list. */
export const getWarehouses = (order: OrderRecord) => askForTeam<Warehouse[]>('GetWareHouse', order)
