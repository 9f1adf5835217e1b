import type { Context, Hono } from 'hono'
import { streamSSE } from 'hono/streaming'
import { readToken, type Person } from '../shared/people'
import type { LoggedRequest } from '../shared/loggedRequest'
import type { OrderList } from '../shared/orderList'
import type { Env } from './api'
import { merge } from './merge'
import { Refusal } from './refusal'
import { decide, stepOf } from './workflow'
import type { DemoOrder, Failure, Wire, World } from './world'
import { forgetWorld, worldOf } from './worlds'

function orderLists(world: World, person: Person): OrderList[] {
  // First the orders moved on last, then those with an open step, the finished ones, and the stories' fixtures.
  const moved = ({ id }: DemoOrder) => world.moved.lastIndexOf(id)
  const rank = (order: DemoOrder) => (order.fixture ? 2 : stepOf(world, order) ? 0 : 1)
  const orders = [...world.orders.values()].sort(
    (one, other) => moved(other) - moved(one) || rank(one) - rank(other),
  )
  const buttons = (order: DemoOrder) =>
    world.catalog.features.flatMap(
      ({ line, buttons }) => (line === order.line && buttons?.(order, person)) || [],
    )
  return Object.entries(world.catalog.lines).map(([name, { title, list }]) => ({
    line: name,
    title,
    orders: orders.flatMap((order) => {
      const listed = order.line === name && list(order, person)
      if (!listed) return []
      return {
        ...listed,
        id: order.id,
        turn: stepOf(world, order) && order.actors[0]?.fullName,
        isLatest: order.id === world.moved.at(-1),
        screens: [...listed.screens, ...buttons(order)],
      }
    }),
  }))
}

/** Streams all requests logged so far, then each new one as it is answered. */
const events = (c: Context, world: World) =>
  streamSSE(c, async (stream) => {
    const send = (entry: LoggedRequest) => void stream.writeSSE({ data: JSON.stringify(entry) })
    world.log.forEach(send)
    world.listeners.add(send)
    await new Promise<void>((ended) => stream.onAbort(ended))
    world.listeners.delete(send)
  })

/** The endpoints with which tests and the simulated phone read and change a world. */
export function control(app: Hono<Env>) {
  const at = <Path extends string>(path: Path) => `/control/:world${path}` as const
  const world = (c: Context) => worldOf(c.req.param('world') ?? '')
  const known = <T>(things: Map<string, T>, name: string): T => {
    const thing = things.get(name)
    if (!thing) throw new Refusal(`There is no "${name}" in this world`, 404)
    return thing
  }

  app.delete(at(''), (c) => c.json(forgetWorld(world(c).name)))

  app.get(at('/requests'), (c) => c.json(world(c).log))
  app.delete(at('/requests'), (c) => c.json(world(c).log.splice(0).length))
  app.get(at('/events'), (c) => events(c, world(c)))

  app.post(at('/failures'), async (c) => c.json(world(c).failures.push(await c.req.json<Failure>())))
  app.delete(at('/failures'), (c) => c.json(world(c).failures.splice(0).length))
  app.post(at('/release'), (c) => c.json(world(c).release()))
  app.get(at('/clock'), (c) => c.json(world(c).now))
  app.post(at('/clock'), async (c) => {
    world(c).now = (await c.req.json<{ now: string }>()).now
    return c.json(world(c).now)
  })
  app.post(at('/encryption'), async (c) => {
    world(c).encrypts = (await c.req.json<{ on: boolean }>()).on
    return c.json(world(c).encrypts)
  })

  app.patch(at('/people/:person'), async (c) => {
    const person = known(new Map(Object.entries(world(c).people)), c.req.param('person'))
    merge(person, await c.req.json<Wire>())
    return c.json(person)
  })

  app.get(at('/orders'), (c) => {
    const { person } = readToken(`${world(c).name}.${c.req.query('person')}`)
    return c.json(orderLists(world(c), world(c).people[person]))
  })
  app.get(at('/orders/:id'), (c) => c.json(known(world(c).orders, c.req.param('id'))))
  app.patch(at('/orders/:id'), async (c) => {
    const order = known(world(c).orders, c.req.param('id'))
    merge(order, await c.req.json<Wire>())
    return c.json(order)
  })
  app.post(at('/orders/:id/decision'), async (c) => {
    const order = known(world(c).orders, c.req.param('id'))
    const { person, outcome } = await c.req.json<{ person: string; outcome: string }>()
    decide(world(c), order, world(c).people[person], ({ code }) => code === outcome)
    return c.json(order)
  })
  app.put(at('/orders/:id'), async (c) => {
    const order = {
      activities: [],
      actors: [],
      ...(await c.req.json<Omit<DemoOrder, 'activities' | 'actors'>>()),
      id: c.req.param('id'),
    }
    world(c).orders.set(order.id, order)
    return c.json(order)
  })
}
