import type { Context, Hono } from 'hono'
import type { Person } from '../shared/people'
import { readFields, type Fields, type Given } from './fields'
import type { Wire, World } from './world'

/** A request as its handler meets it: decrypted, with the person who sent it. */
export interface Call {
  world: World
  person: Person
  query: Wire
  body: unknown
  header: (name: string) => string | undefined
}

export interface Env {
  Variables: { call: Call }
}

type Answer<F extends Fields> = (call: Call & { given: Given<F> }) => unknown

export interface Api {
  get: <F extends Fields>(path: string, fields: F, answer: Answer<F>) => void
  post: <F extends Fields>(path: string, fields: F, answer: Answer<F>) => void
}

/** A controller registers its endpoints: `on.get('Order/GetOrderById', { id: 'text' }, ({ given, world }) => …)`. */
export type Controller = (on: Api) => void

const nameFields = ['id', 'orderId', 'workOrderId', 'WorkOrderId', 'targetEntityId', 'TargetEntityId']

/** An order may have an answer of its own ready for this path. */
function ownAnswer(world: World, given: Wire, path: string): { answer: unknown } | undefined {
  const id = nameFields.map((name) => given[name]).find((value) => typeof value === 'string')
  const answers = world.orders.get(String(id))?.answers
  return answers && path in answers ? { answer: answers[path] } : undefined
}

const isRecord = (body: unknown): body is Wire =>
  typeof body === 'object' && body !== null && !Array.isArray(body)

export function api(app: Hono<Env>, service: string): Api {
  const register =
    (method: 'get' | 'post'): Api['get'] =>
    (path, fields, answer) => {
      app[method](`/${service}/api/${path}`, async (c: Context<Env>) => {
        const call = c.get('call')
        const given = method === 'get' ? call.query : isRecord(call.body) ? call.body : {}
        const read = readFields(fields, given, method === 'get')
        const own = ownAnswer(call.world, given, path)
        return c.json((own ? own.answer : await answer({ ...call, given: read })) ?? null)
      })
    }
  return { get: register('get'), post: register('post') }
}
