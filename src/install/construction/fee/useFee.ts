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

/** What the customer pays on site, and whether he has. A form without a policy knows no fee. */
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

  /** The team has been confirmed: either its payment is followed from now on, or there will be none. */
  function followTeam() {
    if (policy?.ownTeamOnly && order.workServiceInfo.privoder === 1)
      closePaymentLink(id).then(
        () => policy.pollEndsWithLink && poll.stop(),
        () => undefined, // Nobody waits for it.
      )
    else if (polls() && isUncharged()) poll.start()
  }

  /** Has the fee worked out, if it hasn't been, and shows the customer how to pay it. */
  async function charge() {
    if (isUncharged()) {
      const answer = await addFeeInfo(order)
      if (policy?.online) {
        if (answer?.payStatus == null) return toast('服务器异常,请稍后再试')
        order.workFeeInfo!.payStatus = answer.payStatus
        if (!policy.online.payTypes.includes(answer.payType ?? -1)) return toast(policy.online.otherwise)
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
    /** What the customer was asked to pay for can't change any more. */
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
