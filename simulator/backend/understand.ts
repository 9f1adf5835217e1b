import type { Context } from 'hono'
import { decrypt } from './cipher'
import { Refusal } from './refusal'
import { appKeys, type ServiceName } from './services'
import { settings } from './settings'
import type { Wire } from './world'

const isEncrypted = (value: unknown): value is { _params: string } =>
  typeof (value as Wire | null)?._params === 'string'

const plainQuery = (query: Wire): Wire =>
  isEncrypted(query)
    ? Object.fromEntries(new URLSearchParams(decrypt(decodeURIComponent(query._params))))
    : query

const plainBody = (body: unknown): unknown => (isEncrypted(body) ? JSON.parse(decrypt(body._params)) : body)

/** The decrypted query and body of a request; refuses one whose key or encryption its service would not accept. */
export function understand(c: Context, query: Wire, text: string): { query: Wire; body: unknown } {
  const service = c.req.param('service') ?? ''
  const keys = appKeys[service as ServiceName]?.map((key) => settings[key])
  if (keys?.length && !keys.includes(c.req.header('appKey') ?? ''))
    throw new Refusal('The header "appKey" does not open this service', 401)

  const marker = c.req.header('Encryption')
  if (marker && marker !== settings.ENCRYPTION_MARKER) throw new Refusal('The header "Encryption" is unknown')
  if (marker && service !== 'order') throw new Refusal('This service holds no key')
  let body: unknown
  try {
    body = text ? JSON.parse(text) : undefined
    if (marker) return { query: plainQuery(query), body: plainBody(body) }
  } catch {
    throw new Refusal('The request cannot be read')
  }
  if (isEncrypted(query) || isEncrypted(body))
    throw new Refusal('An encrypted request needs the header "Encryption"')
  return { query, body }
}
