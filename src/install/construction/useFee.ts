import { computed } from 'vue'
import { useRouter } from 'vue-router'
import { addFeeInfo } from '@/api/install/construction'
import type { OrderRecord } from '@/api/install/orderRecord'
import { usePayStatus } from '@/order/usePayStatus'
import { toast } from '@/shell/notice'

const paidOnline = [1, 3]

/** What the customer pays on site, and whether he has. */
export function useFee(id: string, order: () => OrderRecord | undefined) {
  const router = useRouter()
  const fee = computed(() => {
    const info = order()?.workFeeInfo
    return info?.payType === 1 ? info : undefined
  })

  const poll = usePayStatus(id, ({ price }) => {
    if (fee.value) Object.assign(fee.value, { payStatus: 1, price })
  })

  /** Shows the customer what to pay, and how. */
  async function charge() {
    const { workOrderInfo: info, workFeeInfo } = order()!
    if (workFeeInfo?.payStatus === 0) {
      const answer = await addFeeInfo(order()!)
      workFeeInfo.payStatus = answer?.payStatus
      if (!paidOnline.includes(answer?.payType ?? 0)) return toast('本单无需在线支付')
    }
    poll.start()
    const query = { orderType: info.orderType, custId: info.custSettleId, isCust: info.isCustomer, source: 1 }
    await router.push({ name: 'orderPayment', params: { id }, query })
  }

  return {
    fee,
    /** What the customer was asked to pay for can't change any more. */
    fixed: computed(() => !!order()?.workFeeInfo && order()?.workFeeInfo?.payStatus !== 0),
    charge,
    /** Follows the payment from now on. */
    follow: () => fee.value?.payStatus === 0 && poll.start(),
    forget: poll.stop,
  }
}
