import { $api } from '@/shell/http'
import type { CustomerFields } from './customers'
import type { OrderRecord } from './install/orderRecord'

/** One thing that is to be photographed on an install order. */
export interface ResourceRule {
  accessoryName?: string | null
  /** What to photograph, where there is no `accessoryName`. */
  name?: string | null
  remark?: string | null
  remindContent?: string | null
  /** The example picture. */
  url?: string | null
  /** 1: to be photographed for each device, else once for the order. */
  isBunding?: number | null
  /** The allowed kinds of file as JSON text. */
  resourceType?: string | null
  /** 1: several files, else one. */
  isMultiImg?: number | null
  /** 1: the photos must be taken on site. */
  isOnSite?: number | null
  /** 1: the phone stamps time and place on the photos. */
  isWatermark?: number | null
  /** 3: the rule holds whichever team does the work. */
  provider?: number | null
}

/** What the order's client wants to be photographed on site; it may depend on the car's kind of business. */
export const getResourceRules = (
  { workOrderInfo, workServiceInfo }: OrderRecord,
  BussinessTypeCode?: string | null,
) =>
  $api.post<ResourceRule[] | null>('Configuration/GetRuleByResource', {
    CustomerId: workOrderInfo.customerId,
    CustStoreId: workOrderInfo.custStoreId,
    OrderType: workOrderInfo.orderType,
    Provider: workServiceInfo?.privoder,
    NodeCode: '6',
    BussinessTypeCode,
  })

/** How many hours from now a visit may be postponed at most; 0: no limit. */
export const getDelayLimit = (workOrderId: string) =>
  $api.get<number | null>('Configuration/GetAppointTimeRule', { workOrderId })

const confirmTypes = { cutTest: 2, businessType: 4 }

/** Whether client and store want this on their orders. Null means no, any record or list yes, even an empty one. */
export const clientWants = async (
  { customerId, custStoreId }: CustomerFields,
  wish: keyof typeof confirmTypes,
) =>
  !!(await $api.post<unknown>('Configuration/GetCustConfigureByCust', {
    customerId,
    custStoreId,
    confirmType: confirmTypes[wish],
  }))
