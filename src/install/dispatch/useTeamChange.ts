import { computed } from 'vue'
import { getOrderById } from '@/api/install/orders'
import { isUnassigned } from '@/api/workStatus'
import { changeActors, type ActorChange } from '../changeActors'
import type { OwnStep } from '@/order/workflow/useOwnStep'
import { dropScreen } from '@/shell/screen/screenState'
import { busyNotice, confirmDialog } from '@/shell/notice'
import { stopped, useAction, useStopIfLeft } from '@/shell/screen/useAction'
import { text, useQuery } from '@/shell/router/useQuery'
import { partnerTypes } from '../orderTypes'
import { teamName } from '../teams'
import type { TakenOrder } from './takenOrder'
import type { Variant } from './variants'

/** Changes the order's construction team, and hands the order to the people who are responsible for the new one. */
export function useTeamChange(order: TakenOrder, variant: Variant, ownStep: OwnStep) {
  const { workOrderInfo: info, workServiceInfo: service, workFeeInfo: fee } = order
  const { orderType } = useQuery({ orderType: text })
  const locked =
    partnerTypes.includes(orderType || info.orderType) || (fee?.payType === 0 && fee.payStatus !== 0)

  const stopIfLeft = useStopIfLeft()

  async function agreed(team: number) {
    if (!(await ownStep.admits())) return false
    stopIfLeft()
    order.operatingInfo = { OperId: null, OperCode: null, OperName: null }
    const teams = `"${teamName(service.privoder) ?? ''}"变更为"${teamName(team)}"`
    const message = `施工团队由${teams}，变更后，该工单将转由对应团队的负责人处理。`
    return confirmDialog({ title: '施工团队变更', message })
  }

  async function hand(team: number): Promise<ActorChange> {
    const now = await getOrderById(info.id).finally(busyNotice())
    // Whoever has taken the order since it was loaded keeps it.
    if (!isUnassigned(now?.workOrderInfo?.workStatus)) {
      ownStep.refuse(variant.notWaiting)
      throw stopped
    }
    const former = service.privoder
    service.privoder = team
    dropScreen('orderDetail', info.id)
    const change = await changeActors(order, variant.name)
    if (change.actors === 'new') ownStep.forget()
    if (change.actors === 'former') service.privoder = former
    return change
  }

  const { run: change } = useAction({
    confirm: agreed,
    send: hand,
    then: ({ done, includesMe }) => (done && !includesMe ? variant.handedOver : undefined),
  })

  /** Choosing another team asks the user first. If the new team can't be recorded, the former one shows again. */
  const team = computed({ get: () => service.privoder, set: (next) => void change(next!) })

  return { locked, team }
}
