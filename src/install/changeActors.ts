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
  /** Who may act now. `some`: the new team is recorded, but the order hasn't reached all of the new people. */
  actors: 'former' | 'some' | 'new'
  /** Nothing has failed. */
  done: boolean
  /** Of a change that is done: the user may still act. */
  includesMe?: boolean
}

/** The screen on which the construction team was changed; a change of place has none. */
type TeamChange = 'dispatch' | 'accept'

const noOperators = {
  dispatch: plainFailureToast('获取区域待办人失败'),
  accept: failureToast('获取区域待办人失败，'),
  place: failureToast('获取区域待办人失败,'),
}

/**
 * Who may act on an order follows from its construction team and its place. After a change of either, hands the
 * current step to the people who are responsible now. Each request waits for the one before; none is undone.
 * The screen keeps the chain, so that another try sends nothing that has succeeded.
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
