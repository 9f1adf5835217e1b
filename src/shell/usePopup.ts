import { onBeforeUnmount, onMounted, shallowRef, type ShallowRef } from 'vue'
import { bridge, pageFunction } from './bridge'
import { closePopup } from './exits'
import { toast } from './notice'
import { getLoginInfo } from './session'

/**
 * The life of a pop-up page: offer the function that takes the order's row, then announce the page; the phone
 * answers with the row. A later delivery replaces the row of an earlier one.
 */
export function usePopup<Row extends object>(
  received?: (row: Row) => unknown,
): { row: Readonly<ShallowRef<Row | undefined>>; close: (done: boolean) => void } {
  const row = shallowRef<Row>()
  let release = () => {}
  let present = true

  onMounted(() =>
    getLoginInfo(() => {
      if (!present) return
      release = pageFunction('getNativeDeliveryData', take, 'stay')
      bridge.pageLoaded()
    }),
  )
  onBeforeUnmount(() => {
    present = false
    release()
  })

  function take(delivered: unknown) {
    if (typeof delivered !== 'object' || delivered === null) return toast('无法获取数据')
    row.value = delivered as Row
    received?.(row.value)
  }

  return { row, close: (done) => closePopup(done).leave() }
}
