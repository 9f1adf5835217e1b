import { $api } from '@/shell/http'

export interface PayStatus {
  /** 1: paid. */
  payStatus?: number
  price?: number
}

export const checkPayStatus = (workOrderId: string) =>
  $api.get<PayStatus | null>('OnlinePayment/CheckPayStatus', { workOrderId })
