import { ref } from 'vue'
import { checkCanAccept, type OrderRow, type SeenOrder } from '@/api/orderRow'
import type { Check } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { stopWith } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'

/**
 * Some workflows move on by themselves, so the phone's row of an order may be out of date. The pop-up then says so and
 * returns to the phone's list. `strict`: a status as text ("6") differs from the number.
 */
export function useStaleStatus(row: Pick<OrderRow, 'workstatus'>, { strict = false } = {}) {
  const outdated = ref(false)
  const leave = useLeave()

  /** Call with the status of the order as just loaded. True when the row has the same; else the pop-up closes. */
  function compare(workStatus: SeenOrder['workStatus']): boolean {
    outdated.value = strict ? workStatus !== row.workstatus : String(workStatus) !== String(row.workstatus)
    if (outdated.value) leave(closePopup(true, 2000), '检测到工作流状态已更新，即将退出刷新列表')
    return !outdated.value
  }

  return { outdated, compare }
}

/** Before an action: the order must still have the status in which the user has seen it. */
export const statusCheck = (seen: () => SeenOrder, request = checkCanAccept): Check => ({
  fails: async () => !(await request(seen()).catch(stopWith(''))),
  text: '工作流状态变更，请返回列表页刷新',
})
