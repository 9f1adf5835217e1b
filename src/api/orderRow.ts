import { $api } from '@/shell/http'

/** The row of the phone's list for which a pop-up page was opened, in the phone's spelling. */
export interface OrderRow {
  id: string
  ordertype?: string
  /** The type of the order that is to be created. */
  typeCode?: string
  appcode?: string
  /** `appcode` as the row of an invoice application spells it. */
  appCode?: string
  /** The order's status when the phone loaded its list, as a number or as text. */
  workstatus?: number | string
  currentnodecode?: string
  /** The operation for which the pop-up was opened. */
  operationInfo?: { operationCode?: string } | null
}

/** An order with the status in which the user has seen it. */
export interface SeenOrder {
  workOrderId: string
  workStatus?: number | string | null
}

/** Whether the order still has the status in which the user has seen it. */
export const checkCanAccept = ({ workOrderId, workStatus }: SeenOrder) =>
  $api.post<unknown>('Order/CheckCanAccept', { workOrderId, workStatus })

/** Like `checkCanAccept`, for an acceptance. */
export const checkCanAccept2 = ({ workOrderId, workStatus }: SeenOrder) =>
  $api.post<unknown>('Order/CheckCanAccept2', { workOrderId, workStatus })
