import { onActivated, onMounted, reactive } from 'vue'
import { getCollectMoneyList, type Collection } from '@/api/vehicle/payment'
import { bridge, pageFunction } from '@/shell/bridge'
import { failureToast, firstMessage } from '@/shell/http'
import { busyNotice } from '@/shell/notice'
import { dropScreen } from '@/shell/screen/screenState'
import { usePoll } from '@/shell/screen/timers'
import type { Screen } from '@/shell/screen/useScreen'
import { getLoginInfo } from '@/shell/session'

const isSettled = (items: Collection[]) => items.every(({ payItemStatus }) => payItemStatus !== 0)

/** The payments that the customer has to make for an order, polled until all have come in. */
export function useCollections(id: string): Screen<Collection[]> {
  const screen = reactive({
    data: undefined as Collection[] | undefined,
    loading: true,
    failed: false,
    reason: '',
    reload,
  })
  let asked = 0
  let shown = 0

  async function load() {
    const own = ++asked
    try {
      const found = await getCollectMoneyList(id)
      // A newer answer is shown already: this one could bring back the code of a payment that has come in.
      if (own < shown) return
      shown = own
      Object.assign(screen, { data: found?.length ? found : undefined, failed: false })
      if (!screen.data || !isSettled(screen.data)) return
      poll.stop()
      dropScreen('vehicleOrderDetail', id)
    } catch (failure) {
      // Only the newest request reports its failure.
      if (own < asked) return
      shown = own
      poll.stop()
      Object.assign(screen, { failed: true, reason: firstMessage(failure) })
      failureToast('获取收款列表失败,')(failure)
    } finally {
      if (own === asked) screen.loading = false
    }
  }
  const poll = usePoll(load, 5000, { whileKept: true })

  function reload() {
    screen.loading = true
    poll.start()
    return load()
  }

  function refresh() {
    setTimeout(busyNotice('加载中...'), 2000)
    void load()
  }

  onMounted(() => getLoginInfo(load))
  onActivated(() => {
    bridge.showRefresh(1)
    getLoginInfo(() => {
      pageFunction('getCustomerChargeList', refresh, 'stay')
      poll.start()
    })
  })

  return screen
}
