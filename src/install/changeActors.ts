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
import type { Chain } from '@/order/workflow/chain'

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
 * either has changed. The requests go out one after the other, and a failure undoes none of them. The screen passes the
 * same `chain` to every try, so that nothing that has succeeded is sent again.
 */
export async function changeActors(
  { workOrderInfo: order, workServiceInfo }: OrderRecord,
  chain: Chain,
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
    chain.begin([order.id, place])
    const operators = await chain.once('find', () => getScheduledOperators(place))
    if (!operators.length) {
      chain.forget()
      toast('重新获取到0个待办人')
      return { actors, done: false }
    }
    if (teamChange) {
      failed = plainFailureToast('施工团队变更失败')
      await chain.once('team', () => updateServiceProvider(order.id, providerType))
    }
    actors = 'some'
    failed = failureToast('删除工作流待办人失败,')
    await chain.once('remove', () => deleteAllActors(order.id, workflow, operators))
    failed = failureToast('添加工作流待办人失败,')
    await chain.once('add', () => addActors(order.id, workflow, operators))
    failed = failureToast('添加工单待办人失败,')
    await chain.once('enter', () => addOperators(order, operators))
    actors = 'new'
    failed = failureToast('推送微信消息失败,')
    await chain.once('tell', () => {
      toast('更改待办人成功')
      return pushOrderMessage(order.id)
    })
    return { actors, done: true, includesMe: operators.some(({ id }) => id === session.get('userId')) }
  } catch (failure) {
    failed(failure)
    return { actors, done: false }
  } finally {
    free?.()
  }
}
