import type { Person } from '../shared/people'
import { settings } from './cipher'
import { lines } from './lines'
import { Refusal } from './refusal'
import type { Actor, DemoOrder, World } from './world'

/** What may come out of a step, and where the order stands then. */
export interface Outcome {
  code: string
  accepted: boolean
  status: number
  /** What the log says of it. */
  message: string
  stepType?: string
  messageType?: string
  /** Who has the next step: who was picked for it, or who decided this one. Else it is anybody's. */
  next?: 'picked' | 'same'
}

export interface Step {
  node: string
  /** What the log waits for: 待…接单 */
  waits: string
  outcomes: Outcome[]
}

export const actorOf = ({ userId, displayName, userName }: Person): Actor => ({
  id: `actor-${userId}`,
  userId,
  fullName: displayName,
  loginName: userName,
})

/** The order types and their workflows carry the same name in the settings. */
export function workflowOf(orderType: string): string | undefined {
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

const stepOf = ({ line, status }: DemoOrder): Step | undefined => lines[line].steps?.[status]

/** Each move of the order gives its step a new id, by which a late decision is told. */
export const stepId = ({ id, activities }: DemoOrder) => `${id}/${activities.length}`

export function runtimeItem(order: DemoOrder, person: Person) {
  const step = stepOf(order)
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
  const outcome = stepOf(order)?.outcomes.find(choose)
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
}

/** The log with the step that the order waits for. */
export function activitiesOf(order: DemoOrder) {
  const step = stepOf(order)
  if (!step || order.step === null) return order.activities
  const createdAt = order.activities.at(-1)?.createdAt ?? ''
  const waiting = { stepType: '', status: 'PROCESSING', message: step.waits, createdAt, actors: order.actors }
  return [...order.activities, waiting]
}
