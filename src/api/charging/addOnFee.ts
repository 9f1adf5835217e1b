import { $api } from '@/shell/http'
import type { OrderHead } from './orders'

type Text = string | null

/** Who collects the add-on fees of an installer, if anybody does; nothing when the servers don't say. */
export const getPayee = (userName: string) =>
  $api.get<{ additionalFeePayee?: Text } | null>('ChargerOrder/GetAdditionalFeePayeeByUserName', { userName })

/** The id of the unit that takes the add-on fees of a settlement unit. */
export async function getFeeUnit(unitName?: Text) {
  const reply = await $api.get<{ Data?: unknown } | null>(
    `${config.CUSTOMERCENTER_BASEURL}ZupInterFace/GetSettleIdBySettleName`,
    { name: `${unitName ?? ''}（增费）`, type: '0' },
    config.CUSTOMERCENTER_APPKEY,
  )
  return typeof reply?.Data === 'string' ? reply.Data : undefined
}

interface PayReply {
  /** `PaymentStatus` 1: it is paid already. */
  Data?: { PayUrl?: Text; PaymentStatus?: number | null } | null
  Messages?: string[] | null
}

export const orderPayment = (head: OrderHead, custSettleId: string, yuan: number) =>
  $api.post<PayReply | null>(
    `${config.MALLCENTER_BASEURL}OutInterface/PayOrder`,
    {
      paymentMethodId: 0,
      balanceType: 3,
      isCustomer: head.isCustomer,
      documentOnly: head.id,
      businessModel: 6,
      customerId: head.customerId,
      custStoreId: head.custStoreId,
      // The mall's spelling.
      pirce: yuan,
      custSettleId,
    },
    config.MALLCENTER_APPKEYTRVL,
  )

export const checkPayment = (workOrderId: string) =>
  $api.get<unknown>('ChargerOrder/CheckPayment', { workOrderId })
