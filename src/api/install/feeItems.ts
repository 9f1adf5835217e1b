import { $api } from '@/shell/http'

/** A part of an order's fee, with a payee and a trade number of its own. */
export interface FeeItem {
  id: string
  /** The payee: 1 the service company, 0 its device maker, else others. */
  platformType?: number
  /** In yuan. */
  payAblePrice?: number
  /** 1: paid. */
  payItemStatus?: number
  outTradeNo?: string
  transactionId?: string | null
  workFeeDetail?: { saleName?: string; goodsPrice?: number }[] | null
}

export const getFeeItems = async (workOrderId: string): Promise<FeeItem[]> => {
  const fee = await $api.get<{ workFeeItems?: FeeItem[] | null } | null>('Order/GetFeeInfoByPay', {
    workOrderId,
  })
  return fee?.workFeeItems ?? []
}

/** Succeeds once the item has been paid. */
export const findPayment = ({ outTradeNo, transactionId, platformType }: FeeItem) =>
  $api.get<unknown>('WeChat/GetPayOrderInfo', {
    outTradeNo,
    transactionId,
    payPlatform: String(platformType),
  })

/** The trade number for the next attempt; nothing when the last one has succeeded. */
export const renewTradeNumber = async ({ id }: FeeItem): Promise<string | undefined> => {
  const answer = await $api.get<'PaySuccessful' | { outTradeNo: string }>('Order/ResetOutTradeNo', {
    workFeeItemId: id,
  })
  return answer === 'PaySuccessful' ? undefined : answer.outTradeNo
}

/** The link by which the customer pays an item. */
export const getPayLink = async (item: FeeItem, text?: string, appCode?: string): Promise<string> => {
  const { id, outTradeNo, payAblePrice = 0, platformType, workFeeDetail } = item
  const { url } = await $api.post<{ url: string }>('WeChat/GetPayCodeUrl', {
    OutTradeNo: outTradeNo,
    Body: text,
    Attach: `${id},${appCode ?? ''}`,
    // In fen.
    TotalFee: Math.round(payAblePrice * 100),
    ProductId: id,
    GoodsTag: (workFeeDetail ?? []).map(({ saleName }) => saleName).join(','),
    PayPlatform: platformType,
  })
  return url
}
