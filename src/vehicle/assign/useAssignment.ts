import { ref, shallowRef } from 'vue'
import type { Person } from '@/api/people'
import { getVehicleOrder } from '@/api/vehicle/orders'
import { reassignOrder } from '@/api/vehicle/take'
import { getCurrentStepActors, getCurrentStepOriginActors } from '@/api/workflow'
import { WorkStatus } from '@/api/workStatus'
import { getWorkFlowCode } from '@/order/orderTypes'
import { staleOrder } from '@/order/workflow/step'
import { failureToast } from '@/shell/http'
import { firstFailure } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { stopped, useAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'
import { trailerWarning } from '../order'
import { staffQuery } from '../take/staff'
import { useWarnings } from '../take/warnings'

/** Hands the present step of an errand or a toll tag to another member of the team. */
export function useAssignment(id: string) {
  async function load() {
    const info = (await getVehicleOrder(id))?.orderInfo
    if (!info) return undefined
    const workflow = getWorkFlowCode(info.orderType) ?? ''
    const firstOf = async (find: typeof getCurrentStepActors) =>
      workflow ? (await find(id, workflow).catch(failureToast('')))?.[0] : undefined
    const [origin, handler] = await Promise.all([
      firstOf(getCurrentStepOriginActors),
      firstOf(getCurrentStepActors),
    ])
    const step = { workflowItemCode: workflow, targetEntityId: id, orignActorId: origin?.id }
    return { info, step, handler, staff: staffQuery(info, info.orderType) }
  }
  const leave = useLeave()
  const screen = useScreen({
    load,
    // A colleague has handed in the result meanwhile: this would hand its inspection over.
    loaded: ({ info }) => info.workStatus !== WorkStatus.inFinalReview || leave(closePage(), staleOrder),
    failed: '',
  })

  const person = shallowRef<Person>()
  const reason = ref('')

  const passWarnings = useWarnings(id)
  const assign = useAction({
    async checks() {
      // The servers have to know whom this replaces. He may have been missing only because a request failed.
      if (!screen.data!.step.orignActorId) {
        await screen.reload()
        if (screen.failed) throw stopped
      }
      const { info, handler } = screen.data!
      await passWarnings({
        trailer: () => (info.isCommercialVehicle === 1 ? trailerWarning() : undefined),
        mortgageJson: info.mortgageInfoJson,
      })
      return firstFailure([
        { fails: () => !person.value?.id, text: '请选择处理人员' },
        { fails: () => person.value?.id === handler?.userId, text: '指派的接单人等于当前处理人' },
        { fails: () => !reason.value, text: '请填写指派原因' },
      ])
    },
    async send() {
      await reassignOrder(screen.data!.step, person.value!, reason.value)
      dropScreen('vehicleOrderDetail', id)
      dropScreen('etcOrderDetail', id)
    },
    done: '指派成功',
    failed: '指派失败,',
    then: closePage(),
  })

  return { screen, person, reason, assign }
}
