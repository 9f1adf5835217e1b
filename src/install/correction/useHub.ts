import { getOrderById } from '@/api/install/orders'
import { statusIn, WorkStatus } from '@/api/workStatus'
import { createDecision, readStep } from '@/order/workflow/step'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { toast } from '@/shell/notice'
import { stopped, useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'

const isRejected = statusIn(WorkStatus.rejected, WorkStatus.rejectedByClient)

/** Ends the correction of an order; one that was refused is handed in again. */
export function useHub(id: string, orderType: string) {
  const screen = useScreen({ load: async () => (await getOrderById(id))?.workOrderInfo })
  const decide = createDecision('submitCorrection')
  /** A page that stays open must not decide about the next step, too. */
  let told: string | undefined

  async function ownStep() {
    const step = await readStep(id, orderType).catch(() => undefined)
    if (step?.isAllowUserAuit) return step
    if (step) toast('抱歉，您无权提交')
    throw stopped
  }

  async function send(): Promise<string> {
    const { workStatus } = screen.data!
    if (!isRejected(workStatus)) return '修改成功'
    told ??= await decide(ownStep, { workStatus })
    dropScreen('orderDetail', id)
    return told
  }

  const submit = useAction({ send, done: toast, then: closePage() })

  return { screen, submit }
}
