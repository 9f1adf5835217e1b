import { $api, ApiFailure } from '@/shell/http'

/** A part of an order's fee, with a payee and a trade number of its own. */
export interface FeeItem {
  id: string
  /** The payee: 1 the service company, 0 its device maker, else others. */
  platformType?: number | null
  /** In yuan. */
  payAblePrice?: number | null
  /** 1: paid. */
  payItemStatus?: number | null
  outTradeNo?: string | null
  transactionId?: string | null
  workFeeDetail?: { saleName?: string | null; goodsPrice?: number | null }[] | null
}

/** Fails when the text is missing from an answer: an empty answer must not pass for a payment. */
function required(text?: string | null): string {
  if (text) return text
  throw new ApiFailure('The answer is empty', { status: 200, headers: new Headers(), data: null })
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

/** The trade number for the next attempt to pay; undefined when the item turns out to be paid. */
export const renewTradeNumber = async ({ id }: FeeItem): Promise<string | undefined> => {
  const answer = await $api.get<'PaySuccessful' | { outTradeNo?: string | null } | null>(
    'Order/ResetOutTradeNo',
    {
      workFeeItemId: id,
    },
  )
  return answer === 'PaySuccessful' ? undefined : required(answer?.outTradeNo)
}

export const getPayLink = async (
  item: FeeItem,
  text?: string | null,
  appCode?: string | null,
): Promise<string> => {
  const { id, outTradeNo, payAblePrice, platformType, workFeeDetail } = item
  const reply = await $api.post<{ url?: string | null } | null>('WeChat/GetPayCodeUrl', {
    OutTradeNo: outTradeNo,
    Body: text,
    Attach: `${id},${appCode ?? ''}`,
    // In fen.
    TotalFee: Math.round((payAblePrice ?? 0) * 100),
    ProductId: id,
    GoodsTag: (workFeeDetail ?? []).map(({ saleName }) => saleName).join(','),
    PayPlatform: platformType,
  })
  return required(reply?.url)
}
