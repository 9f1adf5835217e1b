import type { Context, MiddlewareHandler } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import type { LoggedRequest } from '../shared/loggedRequest'
import { readToken } from '../shared/people'
import type { Env } from './api'
import { encrypt } from './cipher'
import { Refusal } from './refusal'
import { understand } from './understand'
import type { Failure, World } from './world'
import { worldOf } from './worlds'

/** Error reports come without a login: their token is taken from the address of the page that sent them. */
function tokenOf(c: Context): string {
  const page = c.req.header('Referer')
  const token = c.req.header('Authorization') || (page && new URL(page).searchParams.get('token'))
  if (!token) throw new Refusal('The header "Authorization" is missing', 401)
  return token
}

/** Logs the request as it came; the decrypted query and body are filled in later. */
function note(c: Context, world: World): LoggedRequest {
  const queries = Object.entries(c.req.queries())
  const entry: LoggedRequest = {
    number: ++world.asked,
    at: world.now,
    method: c.req.method,
    service: c.req.param('service') ?? '',
    path: decodeURIComponent(c.req.path.split('/api/').slice(1).join('/api/')),
    query: Object.fromEntries(
      queries.map(([name, values]) => [name, values.length > 1 ? values : values[0]]),
    ),
    body: undefined,
    headers: c.req.header(),
    status: 0,
  }
  world.log.push(entry)
  return entry
}

/** The response that a failure gives; undefined when it only delays the true response. */
async function fail(c: Context, world: World, failure: Failure): Promise<Response | undefined> {
  const { delay, held, status, body, headers, page, silent } = failure
  if (silent) await new Promise((given) => c.req.raw.signal.addEventListener('abort', given))
  if (delay) await new Promise((passed) => setTimeout(passed, delay))
  if (held) await new Promise<void>((go) => world.held.push(go))
  if (page !== undefined) return c.html(page, 200, headers)
  if ((delay || held !== undefined) && status === undefined && body === undefined) return undefined
  return c.json(body === undefined ? ['模拟的失败'] : body, (status ?? 400) as ContentfulStatusCode, headers)
}

/** What all services do around their answer: login, log, failures, encryption, token against double submits. */
export const conversation: MiddlewareHandler<Env> = async (c, next) => {
  const token = readToken(tokenOf(c))
  const world = worldOf(token.world)
  // Logged only when it has arrived whole, so that no test finds it without its body.
  const sent = await c.req.text()
  const entry = note(c, world)
  const announce = (status: number) => {
    entry.status = status
    world.listeners.forEach((listener) => listener(entry))
  }

  try {
    Object.assign(entry, understand(c, entry.query, sent))
  } catch (refusal) {
    announce((refusal as Refusal).status)
    throw refusal
  }

  const failure = world.takeFailure(entry.path)
  if (failure?.silent) announce(0)
  const failed = failure && (await fail(c, world, failure))
  if (failed) c.res = failed
  else {
    const { query, body } = entry
    c.set('call', {
      world,
      query,
      body,
      person: world.people[token.person],
      header: (name) => c.req.header(name),
    })
    await next()
  }
  announce(c.res.status)

  if (entry.service !== 'order') return
  if (world.encrypts && !failure?.page)
    c.res = c.json({ _result: encrypt(await c.res.text()) }, c.res.status as ContentfulStatusCode)
  if (!c.res.headers.has('x-check-submit-repeat'))
    c.header('x-check-submit-repeat', `TS-${world.name}-${entry.number}`)
}
