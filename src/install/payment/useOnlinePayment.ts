import { onScopeDispose, reactive, ref, shallowRef } from 'vue'
import { useRouter } from 'vue-router'
import { cancelPayOrder, getPayModes, getPayOrder, type PayOrder } from '@/api/payment'
import { getBusinessModel } from '@/order/orderTypes'
import { useRoles } from '@/order/roles'
import { usePayStatus } from './usePayStatus'
import { backOne, paymentBack, type Exit } from '@/shell/screen/exits'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { confirmDialog, alertDialog, toast } from '@/shell/notice'
import { dropScreen } from '@/shell/screen/screenState'
import { stopped, useAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'
import { payModeQuery } from './payModes'

const listRoles = [config.ROLES_CDGLY, config.ROLES_FWZG, config.ROLES_FWGW, config.ROLES_QYYY]
const notLoaded = '付款信息加载失败，请稍后再试'

interface Opening {
  orderType: string
  /** The settlement unit. */
  custId: string
  isCust: string
  /** The customer pays on site: this screen was opened from the order's construction form. */
  onSite: boolean
}

/** Shows an order's customer what to pay and how, until the payment has come in. */
export function useOnlinePayment(id: string, { orderType, custId, isCust, onSite }: Opening) {
  const router = useRouter()
  const roles = useRoles()
  const payment = shallowRef<PayOrder>()
  const paid = ref(false)
  const refreshing = ref(false)
  /** Whether the customer may also pay by bank transfer, which is then proved by pictures. */
  const transferable = ref(false)
  const poll = usePayStatus(id, () => (paid.value = true))
  // The detail from which the user has come shows the fee as it was before.
  dropScreen('orderDetail', id)

  // Responses that come after the screen has been left are dropped.
  const askModes = latest(getPayModes)
  const askPayment = latest(getPayOrder)
  onScopeDispose(askModes.forget)
  onScopeDispose(askPayment.forget)

  function end(wait = 1000): Exit {
    poll.stop()
    return onSite ? backOne(wait) : paymentBack(() => roles.holds(listRoles, 'prefix'), wait)
  }

  const proveTransfer = (query: Record<string, string>) =>
    router.push({ name: 'paymentOther', params: { id }, query: { orderType, isCust, ...query } })

  /** Asks how the customer may pay; gives an exit unless a payment code is among the ways. */
  async function chooseMode(): Promise<Exit | undefined> {
    const modes = await askModes(payModeQuery(orderType, custId, isCust))
    if (!modes) {
      toast(notLoaded)
      return end()
    }
    const { HasErrors, AllMessages, Data } = modes
    if (HasErrors) {
      toast(AllMessages || notLoaded)
      return end(2000)
    }
    const allows = (mode: string) => !!Data?.some(({ PayModeName }) => PayModeName === mode)
    transferable.value = allows('线下转账')
    if (allows('扫码支付')) return undefined
    if (transferable.value) return { wait: 0, leave: () => void proveTransfer({ onlyOnline: 'true' }) }
    await alertDialog({ message: '无可用的付款方式，请至PC端操作' })
    return end()
  }

  async function showCode(): Promise<Exit | undefined> {
    const found = await askPayment(id, getBusinessModel(orderType))
    const isDue = found?.payStatus === 0
    if (isDue && found.payCondition === 1) {
      toast('本单无需在线支付')
      return end()
    }
    if (found?.payStatus == null) {
      toast(notLoaded)
      return end()
    }
    payment.value = found
    paid.value ||= found.payStatus === 1
    poll.start()
    return undefined
  }

  async function refreshCode(): Promise<Exit | undefined> {
    refreshing.value = true
    poll.stop()
    const exit = await showCode()
    refreshing.value = false
    if (!exit && payment.value?.payInfo?.payUrl) toast('二维码已刷新')
    return exit
  }

  /** Leaves the screen when the payment can't be loaded. */
  function giveUp(failure: unknown): Exit {
    failureToast('', notLoaded)(failure)
    return end()
  }

  const leave = useLeave()
  const show = useAction({
    async send(code: () => Promise<Exit | undefined>) {
      const exit = await code().catch(giveUp)
      if (exit) leave(exit)
    },
  })
  const cancel = useAction({
    confirm: () => confirmDialog({ message: '取消支付后二维码将失效，确认取消支付吗？' }),
    async send() {
      // The customer may have paid while the question was open.
      if (!paid.value) await cancelPayOrder(id)
      if (paid.value) throw stopped
    },
    done: '支付二维码已失效！',
    then: () => end(),
  })

  useScreen({
    load() {
      void show.run(async () => (onSite ? undefined : await chooseMode()) ?? showCode())
      return roles.load().catch(() => undefined)
    },
  })

  return reactive({
    payment,
    paid,
    refreshing,
    transferable,
    refresh: () => show.run(refreshCode),
    proveTransfer: () => proveTransfer({ custSettleId: custId }),
    cancel: cancel.run,
    finish: () => leave(end()),
  })
}
