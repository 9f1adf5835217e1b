import { $api } from '@/shell/http'

/** The row of the phone's own list for which it opens a pop-up page, with the phone's spelling. */
export interface OrderRow {
  id: string
  ordertype?: string
  /** The type of the order that is to be created. */
  typeCode?: string
  appcode?: string
  /** The same, on the row of an invoice application. */
  appCode?: string
  /** The status that the list knows; a number or its text. */
  workstatus?: number | string
  currentnodecode?: string
  /** What the user is about to do. */
  operationInfo?: { operationCode?: string } | null
}

/** An order with the status in which the user has seen it. */
export interface SeenOrder {
  workOrderId: string
  workStatus?: number | string | null
}

/** Whether the order still has that status. */
export const checkCanAccept = ({ workOrderId, workStatus }: SeenOrder) =>
  $api.post<unknown>('Order/CheckCanAccept', { workOrderId, workStatus })

/** The same, as it is asked before an acceptance. */
export const checkCanAccept2 = ({ workOrderId, workStatus }: SeenOrder) =>
  $api.post<unknown>('Order/CheckCanAccept2', { workOrderId, workStatus })
