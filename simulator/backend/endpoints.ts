import type { Hono } from 'hono'
import type { Answer, Api, Call, Condition, Env, Registrar } from './api'
import type { Catalog } from './feature'
import { readFields, type Fields } from './fields'
import { Refusal } from './refusal'
import type { ServiceName } from './services'
import { uniqueMap } from './uniqueMap'
import type { DemoOrder, LineName, Wire, World } from './world'

/** One way to answer an endpoint: the usual one, a line's own, or one under a condition. */
interface Handler {
  file: string
  method: 'get' | 'post'
  service: ServiceName
  path: string
  fields: Fields
  answer: Answer<Fields>
  line?: LineName
  applies?: Condition
}

function handlersOf({ file, line, service = 'order', controller }: Catalog['features'][number]): Handler[] {
  const handlers: Handler[] = []
  const api = (service: ServiceName, only: Pick<Handler, 'line' | 'applies'> = {}): Api => {
    const register = (method: Handler['method']) => (path: string, fields: Fields, answer: unknown) =>
      void handlers.push({ file, method, service, path, fields, answer: answer as Answer<Fields>, ...only })
    return { get: register('get'), post: register('post') }
  }
  const at = (service: ServiceName): Registrar => ({
    ...api(service),
    own: api(service, { line }),
    when: (applies) => api(service, { applies }),
    at,
  })
  controller?.(at(service))
  return handlers
}

const isRecord = (body: unknown): body is Wire =>
  typeof body === 'object' && body !== null && !Array.isArray(body)

const idFields = ['id', 'orderId', 'workOrderId', 'WorkOrderId', 'targetEntityId', 'TargetEntityId']

const namedOrder = (world: World, given: Wire): DemoOrder | undefined =>
  idFields.map((name) => world.orders.get(String(given[name]))).find(Boolean)

function respond(handlers: Handler[], call: Call & { given: Wire }): unknown {
  const { world, given } = call
  const order = namedOrder(world, given)
  const line = (order ?? (isRecord(given.workOrderInfo) ? namedOrder(world, given.workOrderInfo) : undefined))
    ?.line
  const handler =
    handlers.find(({ applies }) => applies?.(call)) ??
    handlers.find((one) => line && one.line === line) ??
    handlers.find((one) => !one.line && !one.applies)
  if (!handler) throw new Refusal(`Nobody answers this request to ${handlers[0].path}`, 404)

  const { method, path, fields, answer } = handler
  const read = readFields(fields, given, method === 'get')
  return order?.answers && path in order.answers ? order.answers[path] : answer({ ...call, given: read })
}

const addressOf = ({ service, path }: Handler) => `/${service}/api/${path}`
const nameOf = (handler: Handler) => `${handler.method.toUpperCase()} ${addressOf(handler)}`

/** Serves the endpoints of all features; throws when two of them would answer the same request. */
export function serveEndpoints(app: Hono<Env>, features: Catalog['features']) {
  const handlers = features.flatMap(handlersOf)
  uniqueMap('endpoint', handlers, (one) =>
    one.applies ? [] : [[nameOf(one) + (one.line ? ` for ${one.line}` : ''), one]],
  )
  for (const name of new Set(handlers.map(nameOf))) {
    const rivals = handlers.filter((one) => nameOf(one) === name)
    const { method } = rivals[0]
    app[method](addressOf(rivals[0]), async (c) => {
      const call = c.get('call')
      const sent = method === 'get' ? call.query : isRecord(call.body) ? call.body : {}
      const inPath: Wire = c.req.param()
      const given = Object.keys(inPath).length ? { ...sent, ...inPath } : sent
      return c.json((await respond(rivals, { ...call, given })) ?? null)
    })
  }
}
