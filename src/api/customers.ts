import { $api } from '@/shell/http'

interface Reply<T> {
  Data?: T | null
}

export interface Customer {
  Id: string
  CustName: string
}

export interface Store {
  Id: string
  StoreName?: string | null
  StoreCode: string
}

/** How an order names its customer, his store and the unit that pays. */
export interface CustomerFields {
  customerId?: string | null
  customerName?: string | null
  custStoreId?: string | null
  custStoreCode?: string | null
  custStoreName?: string | null
  custSettleId?: string | null
  custSettleName?: string | null
  isCustomer?: number | null
}

const request = async <Row>(path: string, body: unknown): Promise<Row[]> => {
  const address = `${config.CUSTOMERCENTER_BASEURL}ZupInterFace/${path}`
  const reply = await $api.post<Reply<Row[]>>(address, body, config.CUSTOMERCENTER_APPKEY)
  return reply?.Data ?? []
}

/** The first ten customers whose name holds the text. */
export const findCustomers = (customername: string) =>
  request<Customer>('GetCustActivesByNameText', {
    customername,
    paging: { pageIndex: 1, pageSize: 10, noCount: true },
  })

/** The first ten stores of a customer whose names hold all the words of the text. */
export const findStores = (customerid: string, text: string) =>
  request<Store>('GetCustStoreByCustId', {
    customerid,
    paging: { pageIndex: 1, pageSize: 10 },
    searchkeys: text.split(/\s+/).filter(Boolean),
    enable: true,
  })
