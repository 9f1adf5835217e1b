import { ref, shallowRef } from 'vue'
import { assignActor, getWorkflowCodeByOrderType, type Assignment } from '@/api/general/handOver'
import { addOperators } from '@/api/operators'
import type { OrderRow } from '@/api/orderRow'
import type { Person } from '@/api/people'
import { getCurrentStepOriginActors, type StepActor } from '@/api/workflow'
import { plainNameWithLogin } from '@/components/pickers/people'
import { createChain } from '@/order/workflow/chain'
import { createFiling } from '@/shell/http'
import { toast } from '@/shell/notice'
import { firstFailure } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { stopped, useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'

const acting = (actor: StepActor) => actor.agentActor ?? actor
export const actorLabel = (actor: StepActor) =>
  plainNameWithLogin(acting(actor).fullName, acting(actor).loginName)

/** Replaces one of an order's current handlers with another person. */
export function useDesignation({ id, ordertype, appcode }: OrderRow) {
  const replaced = shallowRef<StepActor>()
  const successor = shallowRef<Person>()
  const reason = ref('')

  const screen = useScreen({
    async load() {
      const workflow = (await getWorkflowCodeByOrderType(ordertype)) ?? ''
      const actors = workflow ? await getCurrentStepOriginActors(id, workflow) : null
      return { workflow, actors: actors ?? [] }
    },
    loaded: ({ actors }) => (replaced.value = actors[0]),
    failed: '',
  })

  const checks = [
    { fails: () => !replaced.value?.id, text: '请选择当前处理人' },
    {
      fails: () => !successor.value?.loginName || !successor.value.name || !successor.value.id,
      text: '请选择指定处理人',
    },
    {
      fails: () => screen.data!.actors.some((one) => acting(one).loginName === successor.value!.loginName),
      text: '指派人员已是处理人！',
    },
    { fails: () => !reason.value, text: '请填写指派原因' },
  ]

  async function assign(assignment: Assignment) {
    const isDone = await assignActor(assignment)
    toast(isDone ? '指定处理人成功' : '指定处理人失败')
    if (!isDone) throw stopped
  }

  const chain = createChain()
  const file = createFiling()
  const hasStep = async ({ loginName }: Person, workflow: string) =>
    (await getCurrentStepOriginActors(id, workflow))?.some((one) => acting(one).loginName === loginName)
  async function send() {
    const [from, to, { workflow, actors }] = [replaced.value!, successor.value!, screen.data!]
    const assignment = {
      targetEntityId: id,
      workflowItemCode: workflow,
      orignActorId: from.id,
      reason: reason.value,
      agentLoginName: to.loginName,
      agentName: to.name,
      agentUserId: to.id,
    }
    chain.begin(assignment)
    await chain.once('assign', () =>
      file(
        () => assign(assignment).then(() => true),
        () => hasStep(to, workflow),
      ),
    )
    const others = actors
      .filter(({ userId }) => userId !== from.userId)
      .map(({ userId, loginName, fullName }) => ({ id: userId, loginName, name: fullName }))
    await addOperators({ id, appCode: appcode }, [to, ...others], { updateServiceUser: true })
  }

  const designate = useAction({
    checks: () => firstFailure(checks),
    send,
    done: '记录指定处理人成功',
    then: closePopup(true),
  })

  return { screen, replaced, successor, reason, designate }
}
