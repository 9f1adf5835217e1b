import { getOrderById } from '@/api/install/orders'
import { statusIn, WorkStatus } from '@/api/workStatus'
import { createDecisions } from '@/order/workflow/decisions'
import { readStep } from '@/order/workflow/step'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { toast } from '@/shell/notice'
import { stopped, useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'

const isRejected = statusIn(WorkStatus.rejected, WorkStatus.rejectedFinally)

/** Ends the correction of an order. A result that was rejected is submitted again. */
export function useHub(id: string, orderType: string) {
  const screen = useScreen({ load: async () => (await getOrderById(id))?.workOrderInfo })
  const decisions = createDecisions()

  async function ownStep() {
    const step = await readStep(id, orderType)
    if (step?.isAllowUserAuit) return step
    if (step) toast('抱歉，您无权提交')
    throw stopped
  }

  async function send(): Promise<string> {
    const { workStatus } = screen.data!
    if (!isRejected(workStatus)) return '修改成功'
    dropScreen('orderDetail', id)
    return decisions.decide('submitCorrection', ownStep, { workStatus })
  }

  const submit = useAction({ send, done: toast, then: closePage() })

  return { screen, submit }
}
