import { onActivated, shallowRef } from 'vue'
import { getCollectMoneyList, type Collection } from '@/api/vehicle/payment'
import { bridge, pageFunction } from '@/shell/bridge'
import { failureToast } from '@/shell/http'
import { busyNotice } from '@/shell/notice'
import { dropScreen } from '@/shell/screen/screenState'
import { usePoll } from '@/shell/screen/timers'
import { useScreen } from '@/shell/screen/useScreen'
import { getLoginInfo } from '@/shell/session'

const isSettled = (items: Collection[]) =>
  items.length > 0 && items.every(({ payItemStatus }) => payItemStatus !== 0)

/** What the customer has to pay for an order, followed until all of it has come in. */
export function useCollections(id: string) {
  const items = shallowRef<Collection[]>([])
  let asked = 0
  let shown = 0

  async function load() {
    const own = ++asked
    try {
      const found = (await getCollectMoneyList(id)) ?? []
      // An old "unpaid" would bring back a code that has been paid.
      if (own < shown) return
      shown = own
      items.value = found
      if (!isSettled(found)) return
      poll.stop()
      dropScreen('vehicleOrderDetail', id)
    } catch (failure) {
      poll.stop()
      failureToast('获取收款列表失败,')(failure)
    }
  }
  const poll = usePoll(() => void load(), 5000, { whileKept: true })
  const screen = useScreen({ load })

  function refresh() {
    setTimeout(busyNotice('加载中...'), 2000)
    void load()
  }

  onActivated(() => {
    bridge.showRefresh(1)
    getLoginInfo(() => {
      pageFunction('getCustomerChargeList', refresh, 'stay')
      poll.start()
    })
  })

  return { items, screen }
}
