import { reactive, watch } from 'vue'
import { checkPayment, getFeeUnit, orderPayment } from '@/api/charging/addOnFee'
import type { ChargerOrder, FeeItem } from '@/api/charging/orders'
import { failureToast, firstMessage, plainFailureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { usePoll, useTimeout } from '@/shell/screen/timers'
import { useAction } from '@/shell/screen/useAction'
import { latest } from '@/shell/util/latest'
import { ownPayee, paidStatus } from '../codes'
import { addOnItem } from '../order'
import { feeChecks, isCollectedOnSite, isPaid, payPath } from './addOnFee'

const serviceFailed = plainFailureToast('接口异常,请稍后再试')

/** The owner pays the add-on fee by scanning a code. While its dialog is open, the servers are asked whether he has. */
export function usePayment(
  order: ChargerOrder,
  orderId: string,
  { save, priceKnown }: { save(): Promise<unknown>; priceKnown: Check },
) {
  const dialog = reactive({ shows: false, asking: false, link: '', error: '', price: '' as FeeItem['price'] })
  const item = () => addOnItem(order)!
  const askCode = latest(orderPayment)
  const screenState = useScreenState()
  let unitId = ''
  /** The amount in the code that the owner saw last; the field may have been changed since. */
  let asked: FeeItem['price']
  let saved: Promise<unknown> = Promise.resolve()
  const saveEntries = () => (saved = save().catch(() => 'failed'))

  function takePaid(text: string) {
    const fee = item()
    fee.payItemStatus = paidStatus
    // Another power may have named another payee since the owner saw the code.
    order.additionalFeePayee = ownPayee
    toast(text)
    dialog.shows = false
    const isOtherAmount = !!Number(asked) && Number(asked) !== Number(fee.price)
    if (isOtherAmount) fee.price = asked
    // A paid fee is locked, and so is its installer: an order stored without them could never be submitted.
    const stored = saved.then((answer) => (isOtherAmount || answer === 'failed') && saveEntries())
    // A submit waits for this save, which could otherwise reach the servers after it.
    addPendingTask(
      screenState,
      stored.then(() => true),
    )
  }

  const poll = usePoll(async () => {
    try {
      if (!(await checkPayment(orderId))) return false
      takePaid('付款成功')
    } catch (failure) {
      serviceFailed(failure)
    }
    return true
  }, 5000)
  watch(
    () => dialog.shows,
    (shows) => shows || poll.stop(),
  )

  async function requestCode() {
    poll.stop()
    dialog.asking = true
    try {
      const { Data: code, Messages } =
        (await askCode(order.workOrderInfo ?? {}, unitId, Number(dialog.price))) ?? {}
      if (!code && !dialog.error) toast('付款二维码获取失败，请检查')
      dialog.error = code ? '' : `付款二维码获取失败,${Messages?.[0] ?? ''}`
      dialog.link = code?.PayUrl ?? ''
      if (code?.PaymentStatus === paidStatus) takePaid('您已付款成功')
      if (dialog.link && dialog.shows) {
        asked = dialog.price
        poll.start()
      }
    } catch (failure) {
      serviceFailed(failure)
      dialog.link = ''
      dialog.error = `付款二维码获取失败,${firstMessage(failure) || '请稍后再试'}`
    }
    dialog.asking = false
  }

  async function findUnit() {
    const { custSettleId, custSettleName } = order.workOrderInfo ?? {}
    if (!payPath(order).ownUnit) return custSettleId
    const found = await getFeeUnit(custSettleName).catch(failureToast('结算单位获取失败,'))
    if (!found) toast('未获取到客户中心结算单位信息')
    return found
  }

  const pay = useAction({
    checks: () =>
      firstFailure([priceKnown, ...feeChecks(item(), { blank: '增项费不能为空', zero: '增项费不能为0' })]),
    async send() {
      // While this action waited, a price may have named another payee, or the fee been paid: the button is gone then.
      if (!isCollectedOnSite(order) || isPaid(item())) return
      unitId = (await findUnit()) ?? ''
      if (unitId) {
        // The code of the last time may ask for another amount.
        dialog.shows = true
        dialog.link = ''
        dialog.error = ''
        dialog.price = item().price
        void requestCode()
      }
      // Not awaited: the amount may be changed meanwhile. The next action waits for it.
      addPendingTask(
        screenState,
        saveEntries().then(() => true),
      )
    },
  })
  const afterLastTap = useTimeout(() => void pay.run(), 1000)

  return {
    dialog,
    /** For an order that has just been loaded: its stored price is what the owner was last asked for. */
    open: () => (asked = addOnItem(order)?.price),
    action: { run: () => pay.busy.value || afterLastTap.start(), running: pay.running },
    refresh: () => dialog.asking || requestCode(),
  }
}

export type Payment = ReturnType<typeof usePayment>
