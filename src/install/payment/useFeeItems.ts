import { computed, onDeactivated, reactive, ref, shallowRef } from 'vue'
import { findPayment, getFeeItems, getPayLink, renewTradeNumber, type FeeItem } from '@/api/install/feeItems'
import { backOne } from '@/shell/screen/exits'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { toast } from '@/shell/notice'
import { usePoll } from '@/shell/screen/timers'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'
import { appStore } from '../store'

export const isPaid = ({ payItemStatus }: FeeItem) => payItemStatus === 1
const markPaid = (item: FeeItem) => void (item.payItemStatus = 1)

/** Collects an order's fee item by item: each has its own payee, and a code that is never shown for another. */
export function useFeeItems() {
  const screen = useScreen({
    load,
    loaded: begin,
    shownAgain: () => appStore.PayMentData.workOrderId !== loaded,
  })
  const leave = useLeave()
  const active = ref(0)
  const current = computed(() => screen.data?.[active.value])
  const links = reactive(new Map<string, string>())
  const preparing = shallowRef<FeeItem>()
  /** Counts the preparations: only the newest one goes on. */
  let turn = 0
  let loaded: string | undefined
  const find = latest(getFeeItems)

  function rest() {
    turn++
    preparing.value = undefined
    poll.stop()
  }
  // Before the poll's own habit of going on later: whoever comes back taps for a code.
  onDeactivated(() => {
    rest()
    find.forget()
  })

  const poll = usePoll(
    async () => {
      const item = current.value!
      await findPayment(item)
      markPaid(item)
      if (item === current.value) toast('付款成功')
      return true
    },
    5000,
    {
      max: 24,
      gaveUp: () => leave(backOne(), '二维码超时'),
    },
  )

  async function linkFor(item: FeeItem, isWanted: () => boolean): Promise<string | undefined> {
    const found = await findPayment(item).then(
      () => true,
      () => false,
    )
    if (found) return markPaid(item)
    if (!isWanted()) return undefined
    const tradeNumber = await renewTradeNumber(item)
    if (!tradeNumber) return markPaid(item)
    item.outTradeNo = tradeNumber
    const { payBodyMsg, appCode } = appStore.PayMentData
    return isWanted() ? getPayLink(item, payBodyMsg, appCode) : undefined
  }

  /** Gets a code for the shown item, unless it is paid, and waits for the payment. */
  async function prepare() {
    const item = current.value
    // A tap on another tab is told twice.
    if (item && item === preparing.value) return
    rest()
    if (!item || isPaid(item)) return
    const own = turn
    const isWanted = () => own === turn
    preparing.value = item
    links.delete(item.id)
    try {
      const link = await linkFor(item, isWanted)
      if (!link || !isWanted()) return
      links.set(item.id, link)
      poll.start()
    } catch (failure) {
      if (isWanted()) failureToast('')(failure)
    } finally {
      if (isWanted()) preparing.value = undefined
    }
  }

  async function load(): Promise<FeeItem[] | void> {
    const { workOrderId } = appStore.PayMentData
    rest()
    screen.data = undefined
    if (!workOrderId) return toast('无法获取数据')
    const items = await find(workOrderId)
    loaded = workOrderId
    return items.length ? items : undefined
  }

  function begin(items: FeeItem[]) {
    const firstUnpaid = items.findIndex((item) => !isPaid(item))
    active.value = Math.max(firstUnpaid, 0)
    void prepare()
  }

  return { screen, active, links, preparing, prepare }
}
