import { shallowRef } from 'vue'
import { getOrderById } from '@/api/install/orders'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { statusIn, WorkStatus } from '@/api/workStatus'
import { createDecision, readStep } from '@/order/workflow/step'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { toast } from '@/shell/notice'
import { stopped, useAction } from '@/shell/screen/useAction'
import { blockingBack } from '@/shell/back/useBackKey'

const isRejected = statusIn(WorkStatus.rejected, WorkStatus.rejectedByClient)

/** Ends the correction of an order; one that was refused is handed in again. */
export function useHub(id: string, orderType: string) {
  const order = shallowRef<WorkOrderInfo>()
  const decide = createDecision('submitCorrection')
  /** A page that stays open must not decide about the next step, too. */
  let told: string | undefined

  async function load() {
    order.value = (await getOrderById(id))?.workOrderInfo
  }

  async function ownStep() {
    const step = await readStep(id, orderType).catch(() => undefined)
    if (step?.isAllowUserAuit) return step
    if (step) toast('抱歉，您无权提交')
    throw stopped
  }

  async function send(): Promise<string> {
    const { workStatus } = order.value!
    if (!isRejected(workStatus)) return '修改成功'
    told ??= await blockingBack(() => decide(ownStep, { workStatus }))
    dropScreen('orderDetail', id)
    return told
  }

  const { run: submit, running } = useAction({ send, done: toast, then: closePage() })

  return { order, load, submit, running }
}
