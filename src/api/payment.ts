import { $api } from '@/shell/http'
import type { ResourceItem } from './resource'

export interface PayStatus {
  /** 1: paid. */
  payStatus?: number | null
  price?: number | null
}

export const checkPayStatus = (workOrderId: string) =>
  $api.get<PayStatus | null>('OnlinePayment/CheckPayStatus', { workOrderId })

/** What an order's customer is asked to pay, and the link to pay it by. */
export interface PayOrder {
  /** 1: nothing is to be paid online. */
  payCondition?: number | null
  /** 1: paid. */
  payStatus?: number | null
  payInfo?: {
    paymentTotalAmount?: number | null
    payUrl?: string | null
    payProducInfo?: PaidGoods[] | null
  } | null
}

interface PaidGoods {
  goodsPriceName?: string | null
  goodsCount?: number | null
  goodsPrice?: number | null
}

export const getPayOrder = (workOrderId: string, businessModel: number) =>
  $api.post<PayOrder | null>('OnlinePayment/GetPayOrder', { type: 0, payWay: 0, businessModel, workOrderId })

/** Cancels the payment: the link that the customer was shown stops working. */
export const cancelPayOrder = (workOrderId: string) =>
  $api.get<unknown>('OnlinePayment/CancelPayOrder', { workOrderId })

export interface PayModeQuery {
  custId: string
  /** The order is paid before it is carried out. */
  isBefore: boolean
  /** 1 removal, 2 overhaul, 3 moving. */
  afterSaleType?: number
  isCustomer: unknown
}

interface PayModes {
  HasErrors?: boolean | null
  AllMessages?: string | null
  Data?: { PayModeName?: string | null }[] | null
}

/** In which ways a settlement unit may pay. */
export const getPayModes = (query: PayModeQuery) =>
  $api.post<PayModes | null>(
    `${config.CUSTOMERCENTER_BASEURL}ZupInterFace/GetPayModeForadmin`,
    query,
    config.CUSTOMERCENTER_APPKEY,
  )

/** Whether a payment for the order is there already. */
export const checkPayment = (workOrderId: string) =>
  $api.get<boolean | null>('InstallOrder/CheckPayment', { workOrderId })

/** Enters a payment that was made elsewhere, with the pictures that prove it. */
export const submitPayment = (workOrderId: string, orderType: string, workResourceInfo: ResourceItem[]) =>
  $api.post<unknown>(
    orderType === config.ORDERTYPECODE_INSTALL
      ? 'InstallOrder/SubmitPaymentWorkOrder'
      : 'OnlinePayment/SubmitPaymentOrder',
    { workOrderId, payType: 0, payTypeName: '预付账款', paySource: 2, workResourceInfo },
  )
