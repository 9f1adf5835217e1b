import {
  addActors,
  addOperators,
  deleteAllActors,
  getScheduledOperators,
  pushOrderMessage,
  updateServiceProvider,
} from '@/api/operators'
import type { OrderRecord } from '@/api/install/orderRecord'
import { failureToast, plainFailureToast } from '@/shell/http'
import { busyNotice, toast } from '@/shell/notice'
import { session } from '@/shell/session'
import { getWorkFlowCode } from '@/order/orderTypes'

export interface ActorChange {
  /**
   * Who may act on the order now. `some`: the change broke off halfway. A new team is recorded by then, but the order
   * may not have reached all new people.
   */
  actors: 'former' | 'some' | 'new'
  /** Every step has succeeded, the message to the new people included. */
  done: boolean
  /** Set when `done`: whether the user is among the new people. */
  includesMe?: boolean
}

/** The screen on which the user has changed the construction team. A change of the order's place has none. */
type TeamChange = 'dispatch' | 'accept'

const noOperators = {
  dispatch: plainFailureToast('获取区域待办人失败'),
  accept: failureToast('获取区域待办人失败，'),
  place: failureToast('获取区域待办人失败,'),
}

/**
 * Hands the order's current step to the people who are responsible for its construction team and its place, after
 * either has changed. The requests go out one after the other, and a failure undoes none of them.
 */
export async function changeActors(
  { workOrderInfo: order, workServiceInfo }: OrderRecord,
  teamChange?: TeamChange,
): Promise<ActorChange> {
  const workflow = getWorkFlowCode(order.orderType) ?? ''
  const providerType = workServiceInfo?.privoder
  const { customerId, custStoreId, orderType: workOrderType, proCode, cityCode, areaCode } = order
  const place = { customerId, custStoreId, workOrderType, providerType, proCode, cityCode, areaCode }
  const free = teamChange && busyNotice()
  let actors: ActorChange['actors'] = 'former'
  let failed: (failure: unknown) => void = noOperators[teamChange ?? 'place']
  try {
    const operators = await getScheduledOperators(place)
    if (!operators.length) {
      toast('重新获取到0个待办人')
      return { actors, done: false }
    }
    if (teamChange) {
      failed = plainFailureToast('施工团队变更失败')
      await updateServiceProvider(order.id, providerType)
    }
    actors = 'some'
    failed = failureToast('删除工作流待办人失败,')
    await deleteAllActors(order.id, workflow, operators)
    failed = failureToast('添加工作流待办人失败,')
    await addActors(order.id, workflow, operators)
    failed = failureToast('添加工单待办人失败,')
    await addOperators(order, operators)
    actors = 'new'
    failed = failureToast('推送微信消息失败,')
    toast('更改待办人成功')
    await pushOrderMessage(order.id)
    return { actors, done: true, includesMe: operators.some(({ id }) => id === session.get('userId')) }
  } catch (failure) {
    failed(failure)
    return { actors, done: false }
  } finally {
    free?.()
  }
}
