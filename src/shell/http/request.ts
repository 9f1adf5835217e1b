import { session } from '../session'
import type { Reply } from './failure'
import { plainQuery, toURLSearchParams, type Query } from './query'

export interface Call {
  method: 'GET' | 'POST'
  /** A path of the main API, or the whole address of a side service. */
  url: string
  query?: Query
  body?: unknown
  headers?: Record<string, string | undefined>
}

/** Saving over somebody else's change is asked for in the body and granted by a header, on these paths only. */
const skipCheckPaths = [
  'InstallOrder/RecordOrder',
  'InstallOrder/CompleteOrder',
  'OverhaulOrder/SaveRecordByChange',
  'OverhaulOrder/SubmitOverhaul',
  'DismantleOrder/RecordOrder',
  'SwitchOrder/CompleteOrder',
  'SwitchOrder/RecordOrder',
  'MultipleOrder/RecordNonSelfOrder',
]

/** It comes with the first script, but works out its tables only for a page that needs it. */
let cipher: typeof import('./cipher') | undefined
const startCipher = async () => (cipher = await import('./cipher'))

const isAbsolute = (url: string) => /^(https?:)?\//.test(url)

/** Side services never get an encrypted request: they don't hold the key. */
const travelsPlain = (url: string) =>
  (isAbsolute(url) && !url.includes(config.URL)) ||
  url.includes('api/v1/dynamicform/') ||
  session.get('isEncryption') !== 'true'

function headersFor({ url, body, headers }: Call): Record<string, string> {
  const all: Record<string, string | undefined> = {
    ...headers,
    'X-Requested-With': 'XMLHttpRequest',
    TRVLOriginTag: '3',
    ServiceProviderCode: session.get('serviceProviderCode') || '1067',
    Authorization: session.get('Authorization'),
    AppOpenId: session.get('appOpenId'),
    'X-Check-Submit-Repeat': session.get('orderTimeStamp'),
  }
  if ((body as { skipCheck?: unknown } | undefined)?.skipCheck === true && skipCheckPaths.includes(url))
    all.SkipCheck = 'true'
  return Object.fromEntries(Object.entries(all).filter((entry): entry is [string, string] => !!entry[1]))
}

/** An empty body stands for nothing: that is how the servers answer when they have found none. */
const readBody = (text: string): unknown => {
  try {
    return text ? JSON.parse(text) : null
  } catch {
    return text
  }
}

interface Prepared extends RequestInit {
  address: string
}

/** A request with the login, the token against double submits and, where agreed, the encryption. */
export async function prepare(call: Call): Promise<Prepared> {
  const headers = headersFor(call)
  let { query = {}, body } = call
  if (!travelsPlain(call.url)) {
    const { encryptByEnAES } = cipher ?? (await startCipher())
    headers.Encryption = config.ENCRYPTION_MARKER
    if (body != null) body = { _params: encryptByEnAES(JSON.stringify(body)) }
    // Encoded here and once more with the query: the server undoes both.
    if (Object.keys(query).length)
      query = { _params: encodeURIComponent(encryptByEnAES(toURLSearchParams(query))) }
  }
  const search = plainQuery(query)
  const address = isAbsolute(call.url) ? call.url : config.URL + call.url
  return {
    address: search ? `${address}${address.includes('?') ? '&' : '?'}${search}` : address,
    method: call.method,
    headers,
    body: body == null ? undefined : JSON.stringify(body),
  }
}

export async function send({ address, ...request }: Prepared, signal?: AbortSignal): Promise<Reply> {
  const reply = await fetch(address, { ...request, signal })
  return { status: reply.status, headers: reply.headers, data: readBody(await reply.text()) }
}

/** The plain body of a reply that may have come encrypted. */
export async function decrypted(data: unknown): Promise<unknown> {
  const cipherText = (data as { _result?: unknown } | null)?._result
  if (typeof cipherText !== 'string' || !cipherText) return data
  const { encryptByDeAES } = cipher ?? (await startCipher())
  return readBody(encryptByDeAES(cipherText))
}

/** Hands whole replies back, untouched and without a time limit: for the form renderer and the role check. */
export const dfClient = {
  get: async (url: string, query?: Query) => send(await prepare({ method: 'GET', url, query })),
  post: async (url: string, body?: unknown) =>
    send(await prepare({ method: 'POST', url, body, headers: { 'Content-Type': 'application/json' } })),
}
