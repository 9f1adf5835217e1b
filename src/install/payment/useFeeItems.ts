import { computed, onScopeDispose, reactive, ref, shallowRef } from 'vue'
import { findPayment, getFeeItems, getPayLink, renewTradeNumber, type FeeItem } from '@/api/install/feeItems'
import { backOne } from '@/shell/screen/exits'
import { failureToast } from '@/shell/http'
import { latestOf } from '@/shell/util/latest'
import { toast } from '@/shell/notice'
import { usePoll } from '@/shell/screen/timers'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'
import { appStore } from '../store'

export const isPaid = ({ payItemStatus }: FeeItem) => payItemStatus === 1
const markPaid = (item: FeeItem) => void (item.payItemStatus = 1)
const isDue = (item: FeeItem) => !isPaid(item) && !!item.payAblePrice

/** Collects an order's fee item by item. Each has its own payee, so its code must never be shown for another item. */
export function useFeeItems() {
  const screen = useScreen({ load, loaded: begin })
  const leave = useLeave()
  const active = ref(0)
  const current = computed(() => screen.data?.[active.value])
  const links = reactive(new Map<string, string>())
  const preparing = shallowRef<FeeItem>()

  /** Drops the responses that come after a tap on another item, or after the screen has been left. */
  const answer = latestOf()
  onScopeDispose(answer.forget)

  const poll = usePoll(
    async () => {
      const item = current.value!
      await answer(findPayment(item))
      markPaid(item)
      toast('付款成功')
      return true
    },
    5000,
    {
      max: 24,
      gaveUp: () => leave(backOne(), '二维码超时'),
    },
  )

  /** Gives the link for the payment code; undefined when the item turns out to be paid. */
  async function findLink(item: FeeItem): Promise<string | void> {
    const isFound = await answer(findPayment(item)).then(
      () => true,
      () => false,
    )
    const tradeNumber = isFound ? undefined : await answer(renewTradeNumber(item))
    if (!tradeNumber) return markPaid(item)
    item.outTradeNo = tradeNumber
    const { payBodyMsg, appCode } = appStore.PayMentData
    return answer(getPayLink(item, payBodyMsg, appCode))
  }

  /** Gets a code for the shown item, if there is something to pay, and waits for the payment. */
  async function prepare() {
    const item = current.value
    poll.stop()
    answer.forget()
    preparing.value = undefined
    if (!item || !isDue(item)) return
    preparing.value = item
    links.delete(item.id)
    const link = await findLink(item).catch(failureToast(''))
    preparing.value = undefined
    if (!link) return
    links.set(item.id, link)
    poll.start()
  }

  async function load(): Promise<FeeItem[] | void> {
    const { workOrderId } = appStore.PayMentData
    if (!workOrderId) return toast('无法获取数据')
    const items = await answer(getFeeItems(workOrderId))
    return items.length ? items : undefined
  }

  function begin(items: FeeItem[]) {
    const unpaid = items.findIndex((item) => !isPaid(item))
    active.value = Math.max(unpaid, 0)
    void prepare()
  }

  return { screen, active, links, preparing, prepare }
}
