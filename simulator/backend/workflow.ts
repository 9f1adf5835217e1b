import type { Person } from '../shared/people'
import type { Outcome, Step } from './feature'
import { Refusal } from './refusal'
import { settings } from './settings'
import type { Actor, DemoOrder, World } from './world'

export const actorOf = ({ userId, displayName, userName }: Person): Actor => ({
  id: `actor-${userId}`,
  userId,
  fullName: displayName,
  loginName: userName,
})

/** In the settings, an order type and its workflow have the same name: ORDERTYPECODE_… and WORKFLOWCODE_…. */
export function workflowOf({ orderType, workflowCode }: DemoOrder): string | undefined {
  if (workflowCode) return workflowCode
  const codes: Record<string, string | undefined> = { ...settings }
  const key = Object.keys(codes).find(
    (name) => name.startsWith('ORDERTYPECODE_') && codes[name] === orderType,
  )
  return key && codes[key.replace('ORDERTYPECODE', 'WORKFLOWCODE')]
}

export function orderOf(world: World, id: unknown): DemoOrder {
  const order = world.orders.get(String(id))
  if (!order) throw new Refusal(`工单 ${id} 不存在`, 404)
  return order
}

/** The step that the order waits for. */
export const stepOf = ({ catalog }: World, { line, orderType, status }: DemoOrder): Step | undefined =>
  (catalog.workflows.get(orderType) ?? catalog.lines[line].steps)[status]

/** The id of the current step. It changes whenever the order moves on, so a late decision on an old step is refused. */
export const stepId = ({ id, activities }: DemoOrder) => `${id}/${activities.length}`

export function runtimeItem(world: World, order: DemoOrder, person: Person) {
  const step = stepOf(world, order)
  if (!step || order.step === null) return null
  const { actors } = order
  const actor = actors[0] ?? actorOf(person)
  return {
    id: stepId(order),
    isAllowUserAuit: !actors.length || actors.some(({ userId }) => userId === person.userId),
    currentStep: { workflowNodeCode: step.node },
    currentActor: { id: actor.id, originName: actor.fullName },
    handlingStatuses: step.outcomes.map(({ code, accepted }) => ({
      code,
      handlingStatusType: accepted ? 'ACCEPTED' : 'DECLINED',
    })),
    ...order.step,
  }
}

/** Moves the order on and writes its log. */
export function decide(
  world: World,
  order: DemoOrder,
  person: Person,
  choose: (outcome: Outcome) => boolean,
  remark?: string | null,
) {
  const outcome = stepOf(world, order)?.outcomes.find(choose)
  if (!outcome) throw new Refusal('当前步骤不允许该操作')
  const { accepted, message, stepType = '', messageType, status, next } = outcome
  order.activities.push({
    stepType,
    status: accepted ? 'ACCEPTED' : 'DECLINED',
    message,
    messageType,
    createdAt: world.now,
    remark: remark ?? '',
    fullName: person.displayName,
    actors: [actorOf(person)],
  })
  order.status = status
  order.actors = next === 'same' ? [actorOf(person)] : next === 'picked' && order.picked ? [order.picked] : []
  order.step = undefined
  world.moved.push(order.id)
}

/** The app has no screen for the audit: this button in the phone's list takes its place. */
export const passAudit = (order: string) => ({
  text: '审核通过',
  path: '',
  decides: { order, outcome: 'PASS' },
})

/** The log with the step that the order waits for. */
export function activitiesOf(world: World, order: DemoOrder) {
  const step = stepOf(world, order)
  if (!step || order.step === null) return order.activities
  const createdAt = order.activities.at(-1)?.createdAt ?? ''
  const waiting = { stepType: '', status: 'PROCESSING', message: step.waits, createdAt, actors: order.actors }
  return [...order.activities, waiting]
}
