import type { Feature } from '../feature'
import type { Wire } from '../world'
import { Refusal } from '../refusal'
import { activitiesOf, decide, orderOf, runtimeItem, stepId, workflowOf } from '../workflow'

const stepFields = { targetEntityId: 'text', workflowItemCode: 'text' } as const
const actorFields = { TargetEntityId: 'text', WorkflowItemCode: 'text' } as const

/** A user who adds himself is sent with capitalised keys (`Users`, `Id`), all other people with small ones. */
const usersOf = ({ users, Users }: Wire) => {
  const given = (users ?? Users) as Record<string, string>[] | undefined
  if (!given?.length) throw new Refusal('The field "users" is missing')
  return given.map((user) => ({
    id: `actor-${user.id ?? user.Id}`,
    userId: user.id ?? user.Id,
    fullName: user.name ?? user.Name,
    loginName: user.loginName ?? user.LoginName,
  }))
}

export default {
  controller(on) {
    on.get('WorkflowRuntime/GetRuntimeItem', stepFields, ({ world, person, given }) => {
      const order = orderOf(world, given.targetEntityId)
      return workflowOf(order) === given.workflowItemCode ? runtimeItem(world, order, person) : null
    })

    on.post(
      'WorkflowRuntime/Audit',
      {
        ...stepFields,
        runtimeItemId: 'text',
        statusCode: 'text',
        stepNodeCode: 'text',
        remark: 'text',
        workStatus: 'number?',
      },
      ({ world, person, given }) => {
        const order = orderOf(world, given.targetEntityId)
        if (given.runtimeItemId !== stepId(order) || (given.workStatus ?? order.status) !== order.status)
          throw new Refusal('当前流程已被处理，请刷新后重试')
        if (!runtimeItem(world, order, person)?.isAllowUserAuit) throw new Refusal('您不是当前步骤的处理人')
        decide(world, order, person, ({ code }) => code === given.statusCode, given.remark)
      },
    )

    on.post(
      'WorkflowRuntime/CancelToPreStep',
      { ...stepFields, remark: 'text' },
      ({ world, person, given }) => {
        const order = orderOf(world, given.targetEntityId)
        decide(world, order, person, ({ code }) => code === 'BACK', given.remark)
        Object.assign(order.activities[order.activities.length - 1], { message: '撤回工单' })
      },
    )

    on.get('WorkflowRuntime/GetWorkflowActivities', stepFields, ({ world, given }) =>
      activitiesOf(world, orderOf(world, given.targetEntityId)),
    )
    for (const action of ['GetCurrentStepActors', 'GetCurrentStepOriginActors'])
      on.get(
        `WorkflowRuntime/${action}`,
        stepFields,
        ({ world, given }) => orderOf(world, given.targetEntityId).actors,
      )

    on.post('WorkflowRuntime/LocalDeleteAllActors', actorFields, ({ world, given }) => {
      usersOf(given)
      orderOf(world, given.TargetEntityId).actors = []
    })
    on.post('WorkflowRuntime/LocalAddActors', actorFields, ({ world, given }) => {
      orderOf(world, given.TargetEntityId).actors.push(...usersOf(given))
    })

    on.post(
      'WorkflowRuntime/AssignOperator',
      {
        ...stepFields,
        orignActorId: 'text',
        agentUserId: 'text',
        agentName: 'text',
        agentLoginName: 'text',
        reason: 'text',
      },
      ({ world, given }) => {
        const order = orderOf(world, given.targetEntityId)
        const place = order.actors.findIndex(({ id }) => id === given.orignActorId)
        if (place < 0) throw new Refusal('当前处理人已变更，请刷新后重试')
        const { agentUserId: userId, agentName: fullName, agentLoginName: loginName } = given
        order.actors[place] = { id: `actor-${userId}`, userId, fullName, loginName }
      },
    )
  },
} satisfies Feature
