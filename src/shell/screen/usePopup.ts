import { onBeforeUnmount, onMounted, shallowRef, type ShallowRef } from 'vue'
import { bridge, pageFunction } from '../bridge'
import { closePopup } from './exits'
import { toast } from '../notice'
import { getLoginInfo } from '../session'

/**
 * The life of a pop-up page: offer the function that takes the order's row, then announce the page; the phone
 * answers with the row. A later delivery replaces the row of an earlier one. A screen inside a pop-up may use this
 * too: it then takes the deliveries over and is handed the row once more.
 */
export function usePopup<Row extends object>(
  received?: (row: Row) => unknown,
): { row: Readonly<ShallowRef<Row | undefined>>; close: (done: boolean) => void } {
  const row = shallowRef<Row>()
  let release = () => {}
  let present = true
  const onceLoggedIn = (act: () => void) => getLoginInfo(() => present && act())

  onMounted(() => {
    release = pageFunction('getNativeDeliveryData', (given) => onceLoggedIn(() => take(given)), 'stay')
    onceLoggedIn(() => bridge.pageLoaded())
  })
  onBeforeUnmount(() => {
    present = false
    release()
  })

  function take(delivered: unknown) {
    if (typeof delivered === 'object' && delivered !== null) {
      row.value = delivered as Row
      received?.(row.value)
    } else if (!row.value) toast('未获取到工单信息，请退出重新进入页面')
  }

  return { row, close: (done) => closePopup(done).leave() }
}
