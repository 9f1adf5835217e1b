import { computed } from 'vue'
import { useRouter } from 'vue-router'
import { addFeeInfo } from '@/api/install/construction'
import { closePaymentLink } from '@/api/install/mall'
import { usePayStatus } from '../../payment/usePayStatus'
import { toast } from '@/shell/notice'
import { useStopIfLeft } from '@/shell/screen/useAction'
import type { FormOrder } from '../form/formOrder'
import { feeView } from './feeView'
import { isUnpaid, type Draft, type FeePolicy } from './policies'

/** The fee that the customer pays on site: its card, the payment and its state. Without a policy there is none. */
export function useFee(order: FormOrder, policy: FeePolicy | undefined, isShown = () => true) {
  const router = useRouter()
  const stopIfLeft = useStopIfLeft()
  const { id } = order.workOrderInfo
  const view = computed(() => (policy && isShown() ? feeView(order, policy) : undefined))
  const isUncharged = () => order.workFeeInfo?.payStatus === 0

  const poll = usePayStatus(id, ({ price }) =>
    Object.assign(order.workFeeInfo ?? {}, { payStatus: 1, price }),
  )
  const polls = () => policy?.poll === 'anyPayType' || (policy?.poll === 'withCard' && !!view.value)

  /** For a confirmed team: waits for the payment, or closes the payment link if this team collects nothing. */
  function followTeam() {
    if (policy?.ownTeamOnly && order.workServiceInfo.privoder === 1)
      closePaymentLink(id).then(
        () => policy.pollEndsWithLink && poll.stop(),
        () => undefined, // A link that could not be closed is ignored.
      )
    else if (polls() && isUncharged()) poll.start()
  }

  /** Has the servers work out the fee, if they haven't yet, and opens the payment. */
  async function charge() {
    if (isUncharged()) {
      const { payStatus, payType } = (await addFeeInfo(order)) ?? {}
      if (policy?.online) {
        if (payStatus == null && payType == null) return toast('服务器异常,请稍后再试')
        if (payStatus != null) order.workFeeInfo!.payStatus = payStatus
        if (!policy.online.payTypes.includes(payType ?? -1)) return toast(policy.online.otherwise)
      }
    }
    if (polls() && isUnpaid(order.workFeeInfo)) poll.start()
    const { orderType, custSettleId, isCustomer } = order.workOrderInfo
    const query = { orderType, custId: custSettleId, isCust: isCustomer, source: 1 }
    stopIfLeft()
    await router.push({ name: 'orderPayment', params: { id }, query })
  }

  return {
    view,
    /** The goods can't be changed once the customer has been asked to pay for them. */
    locked: computed(() => {
      const fee = order.workFeeInfo
      return !!fee && !isUncharged() && (policy?.lockingPayTypes?.includes(fee.payType ?? -1) ?? true)
    }),
    draftBeforePayment: (): Draft => policy?.draft[isUncharged() ? 'first' : 'again'] ?? 'none',
    charge,
    followTeam,
    stopPoll: poll.stop,
  }
}

export type Fee = ReturnType<typeof useFee>
