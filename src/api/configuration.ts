import { $api } from '@/shell/http'
import type { OrderRecord } from './orderRecord'

/** One thing that is to be photographed on an install order. */
export interface ResourceRule {
  accessoryName?: string
  remark?: string
  remindContent?: string
  /** The example picture. */
  url?: string
  /** 1: one set for every device. */
  isBunding?: number
  resourceType?: number
  isMultiImg?: number
  isOnSite?: number
  isWatermark?: number
}

/** What the order's client wants to be photographed on site. */
export const getResourceRules = ({ workOrderInfo, workServiceInfo }: OrderRecord) =>
  $api.post<ResourceRule[] | null>('Configuration/GetRuleByResource', {
    CustomerId: workOrderInfo.customerId,
    CustStoreId: workOrderInfo.custStoreId,
    OrderType: workOrderInfo.orderType,
    Provider: workServiceInfo?.privoder,
    NodeCode: '6',
  })
