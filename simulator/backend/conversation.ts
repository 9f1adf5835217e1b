import type { Context, MiddlewareHandler } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import type { LoggedRequest } from '../shared/loggedRequest'
import { readToken } from '../shared/people'
import type { Env } from './api'
import { decrypt, encrypt, settings } from './cipher'
import { Refusal } from './refusal'
import { services } from './services'
import { worldOf, type Failure, type Wire, type World } from './world'

/** Error reports carry no login: the page that sent them tells the world. */
function tokenOf(c: Context): string {
  const page = c.req.header('Referer')
  const token = c.req.header('Authorization') || (page && new URL(page).searchParams.get('token'))
  if (!token) throw new Refusal('The header "Authorization" is missing', 401)
  return token
}

const isForm = (value: Wire): value is { _params: string } => typeof value._params === 'string'

function readQuery(given: Wire): Wire {
  if (!isForm(given)) return given
  return Object.fromEntries(new URLSearchParams(decrypt(decodeURIComponent(given._params))))
}

function readBody(text: string): unknown {
  if (!text) return undefined
  const body = JSON.parse(text) as Wire
  return body && isForm(body) ? JSON.parse(decrypt(body._params)) : body
}

function checkEncryption(c: Context, query: Wire, text: string) {
  const marker = c.req.header('Encryption')
  if (marker && marker !== settings.ENCRYPTION_MARKER) throw new Refusal('The header "Encryption" is unknown')
  if (marker && c.req.param('service') !== 'order') throw new Refusal('This service holds no key')
  if (!marker && ('_params' in query || text.startsWith('{"_params"')))
    throw new Refusal('An encrypted request needs the header "Encryption"')
}

function checkKey(c: Context, service: string) {
  const keys = services[service]?.keys?.map((key) => settings[key])
  if (keys && !keys.includes(c.req.header('appKey') ?? ''))
    throw new Refusal('The header "appKey" does not open this service', 401)
}

function note(world: World, request: Omit<LoggedRequest, 'number' | 'at' | 'status'>): LoggedRequest {
  const entry = { number: world.log.length + 1, at: world.now, ...request, status: 0 }
  world.log.push(entry)
  return entry
}

const announce = (world: World, entry: LoggedRequest) =>
  world.listeners.forEach((listener) => listener(entry))

/** The answer of a failure; nothing when it only delays the true one. */
async function fail(c: Context, failure: Failure): Promise<Response | undefined> {
  if (failure.silent) await new Promise((given) => c.req.raw.signal.addEventListener('abort', given))
  if (failure.delay) await new Promise((passed) => setTimeout(passed, failure.delay))
  if (failure.page !== undefined) return c.html(failure.page, 200, failure.headers)
  if (failure.delay && failure.status === undefined && failure.body === undefined) return undefined
  const status = (failure.status ?? 400) as ContentfulStatusCode
  return c.json(failure.body ?? ['模拟的失败'], status, failure.headers)
}

/** What all services do around their answer: login, log, failures, encryption, token against double submits. */
export const conversation: MiddlewareHandler<Env> = async (c, next) => {
  const token = readToken(tokenOf(c))
  const world = worldOf(token.world)
  const service = c.req.param('service') ?? ''
  const sent = Object.fromEntries(
    Object.entries(c.req.queries()).map(([name, values]) => [name, values.length > 1 ? values : values[0]]),
  )
  const text = await c.req.text()
  checkEncryption(c, sent, text)
  checkKey(c, service)
  const [query, body] = [readQuery(sent), readBody(text)]
  const path = decodeURIComponent(c.req.path.split('/api/').slice(1).join('/api/'))
  const entry = note(world, { method: c.req.method, service, path, query, body, headers: c.req.header() })

  const failure = world.takeFailure(path)
  if (failure?.silent) announce(world, entry)
  const failed = failure && (await fail(c, failure))
  if (failed) c.res = failed
  else {
    c.set('call', {
      world,
      person: world.people[token.person],
      query,
      body,
      header: (name) => c.req.header(name),
    })
    await next()
  }
  entry.status = c.res.status
  announce(world, entry)
  if (service !== 'order') return
  if (world.encrypts && !failure?.page)
    c.res = c.json({ _result: encrypt(await c.res.text()) }, c.res.status as ContentfulStatusCode)
  if (!c.res.headers.has('x-check-submit-repeat'))
    c.header('x-check-submit-repeat', `TS-${world.name}-${entry.number}`)
}
