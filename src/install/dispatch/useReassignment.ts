import { ref, shallowRef } from 'vue'
import { getOrderById } from '@/api/install/orders'
import { addOperators } from '@/api/operators'
import type { Person, PersonQuery } from '@/api/people'
import { assignOperator, getCurrentStepActors, type Actor } from '@/api/workflow'
import { hasResult } from '@/api/workStatus'
import { getWorkFlowCode } from '@/order/orderTypes'
import { staleOrder } from '@/order/workflow/step'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { failureToast, isOutcomeUnknown, plainFailureToast } from '@/shell/http'
import { stopped, stopWith, useAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'

/** Hands the current step of an order from its present handler to another person. */
export function useReassignment(id: string, orderType: string) {
  const workflow = getWorkFlowCode(orderType) ?? ''
  const readActors = async () => (await getCurrentStepActors(id, workflow)) ?? []

  async function load() {
    const [actors, record] = await Promise.all([readActors().catch(failureToast('')), getOrderById(id)])
    if (!record?.workOrderInfo) return
    const { areaCode, cityCode } = record.workOrderInfo
    const provider = record.workServiceInfo?.privoder ?? undefined
    const offered: PersonQuery = { areaCode: areaCode || cityCode, provider, orderType, ifSupervise: 1 }
    return { order: record.workOrderInfo, handler: actors?.[0], offered }
  }
  const leave = useLeave()
  const screen = useScreen({
    load,
    // Once a colleague has handed in the result, this would hand its review over.
    loaded: ({ order }) => !hasResult(order.workStatus) || leave(closePage(), staleOrder),
  })

  const person = shallowRef<Person>()
  const reason = ref('')
  /** Who has got the step from this screen. Entering him on the order, the next request, may still have failed. */
  let assignee: string | undefined
  /** An assignment whose answer was lost, so that it may have succeeded. */
  let inDoubt: { from?: string | null; to: string } | undefined

  const actorOf = (actors: Actor[], user?: string | null) => actors.find(({ userId }) => userId === user)

  async function settleDoubt() {
    if (!inDoubt) return
    const actors = await readActors()
    if (actorOf(actors, inDoubt.to) && !actorOf(actors, inDoubt.from)) assignee = inDoubt.to
    inDoubt = undefined
  }

  const checks: Check[] = [
    { fails: () => !person.value, text: '请选择处理人员' },
    {
      fails: () => !assignee && person.value?.id === screen.data?.handler?.userId,
      text: '指派的接单人等于当前处理人',
    },
    { fails: () => !reason.value, text: '请填写指派原因' },
  ]

  async function assignStep(to: Person) {
    const from = assignee ? actorOf(await readActors(), assignee) : screen.data?.handler
    try {
      await assignOperator(id, workflow, from?.id ?? '', to, reason.value)
      assignee = to.id
    } catch (failure) {
      if (isOutcomeUnknown(failure)) inDoubt = { from: from?.userId, to: to.id }
      plainFailureToast('指定处理人失败')(failure)
      throw stopped
    }
  }

  async function giveTo(to: Person) {
    if (assignee !== to.id) await assignStep(to)
    await addOperators({ ...screen.data?.order, id }, [to]).catch(stopWith('指定处理人失败,'))
  }

  const assign = useAction({
    async checks() {
      // The servers have to know whom this replaces. He may have been missing only because a request failed.
      if (!screen.data!.handler) {
        await screen.reload()
        if (screen.failed) throw stopped
      }
      await settleDoubt()
      return firstFailure(checks)
    },
    send() {
      dropScreen('orderDetail', id)
      return giveTo(person.value!)
    },
    done: '成功指定处理人！',
    then: closePage(),
  })

  return { screen, person, reason, assign }
}
