import { shallowRef } from 'vue'
import { useRouter } from 'vue-router'
import { distributeOrder } from '@/api/install/orders'
import { WorkStatus } from '@/api/workStatus'
import { createChain } from '@/order/workflow/chain'
import { createDecisions } from '@/order/workflow/decisions'
import { offers, staleOrder, type Step } from '@/order/workflow/step'
import type { OwnStep } from '@/order/workflow/useOwnStep'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePage, type Exit } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { toast } from '@/shell/notice'
import { stopped, stopWith, useAction } from '@/shell/screen/useAction'
import { currentUser } from '@/api/people'
import { install } from '../orderTypes'
import { clearGoods } from './clearGoods'
import { giveTo, type TakenOrder } from './takenOrder'
import type { Variant } from './variants'

type Button = Variant['buttons'][number]

/**
 * Gives the order to its receiver and moves it on. That takes several requests: after a failure the next try goes
 * on with the one that failed, and nothing that has succeeded is sent twice.
 */
export function useHandover(
  order: TakenOrder,
  variant: Variant,
  ownStep: OwnStep,
  settled: () => Promise<unknown>,
) {
  const { workOrderInfo: info } = order
  const { custStoreId, custSettleId } = info
  const clearing = createChain()
  const saving = createChain()
  const decisions = createDecisions()
  const router = useRouter()

  const picks = () => variant.picksReceiver
  const checks: Check[] = [
    { fails: () => !info.custStoreId, text: '门店不能为空' },
    { fails: () => !info.custSettleId, text: '结算单位不能为空' },
    { when: picks, fails: () => order.workServiceInfo.privoder == null, text: '请选择施工团队' },
    { when: picks, fails: () => !order.operatingInfo.OperId, text: '请选择接单人员' },
  ]

  const goesElsewhere = () => info.custStoreId !== custStoreId || info.custSettleId !== custSettleId
  const mustClear = () =>
    info.orderType === install &&
    goesElsewhere() &&
    (info.workStatus === WorkStatus.returned || !variant.clearsOnlyReturned)

  /** Saves the order with its receiver, and gives the workflow step that is to be decided next. */
  async function save(): Promise<Step> {
    if (!variant.picksReceiver) giveTo(order, currentUser())
    const { workOrderInfo, workCarInfo, workServiceInfo, operatingInfo } = order
    const request = { workOrderInfo, workCarInfo, workServiceInfo, operatingInfo }
    saving.begin(request)
    clearing.begin([info.custStoreId, info.custSettleId])
    if (mustClear()) await clearing.once('goods', () => clearGoods(order))
    await saving.once('order', async () => {
      await distributeOrder(request).catch(stopWith(variant.refused))
      toast(variant.saved)
    })
    const step = await ownStep.join()
    if (step && offers(step, variant.name)) return step
    toast(variant.noStep)
    throw stopped
  }

  const pressed = shallowRef<Button>()

  /** Opens "异常反馈" in place of this screen, so that a step back doesn't return here. */
  const report = (): Exit => ({
    wait: 0,
    leave: () => {
      const { id, orderType } = info
      const vinNumber = order.workCarInfo.vinNumber ?? ''
      void router.replace({ name: 'addFeedback', query: { id, orderType, vinNumber } })
    },
  })

  return useAction({
    async checks(button: Button) {
      pressed.value = button
      await settled()
      return firstFailure(checks)
    },
    confirm: ownStep.admits,
    send() {
      dropScreen('orderDetail', info.id)
      return decisions.decide(variant.name, save)
    },
    failed: '接口异常请稍后再试,',
    done: toast,
    then: (notice) => (pressed.value?.report && notice !== staleOrder ? report() : closePage()),
  })
}
