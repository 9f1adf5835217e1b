import { $api } from '@/shell/http'

/** An order that goes back a step, and why. */
interface StepBack {
  remark: string
  workOrderId: string
  orderType?: string | null
  appCode?: string | null
  workStatus?: number | string | null
}

/** Takes back an acceptance, or a trip that was begun; the request for a trip comes without `appCode`. */
export const cancelOrder = (request: StepBack) => $api.post<unknown>('GeneralOrderForm/CancelOrder', request)

export const cancelToPreStep = (request: StepBack) =>
  $api.post<unknown>('GeneralOrderForm/CancelToPreStep', request)

/** Brings the order's status into line with its workflow. */
export const syncOrderStatus = (id: string) => $api.get<unknown>('Interactive/SyncOrderStatusById', { id })
