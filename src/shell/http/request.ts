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

/** On these paths, `skipCheck` in the body (save over somebody else's change) must also be sent as a header. */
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

/**
 * The cipher's module is downloaded with the first script, but runs only on a page that needs it: it computes large
 * tables.
 */
let cipher: typeof import('./cipher') | undefined
const startCipher = async () => (cipher = await import('./cipher'))

const isAbsolute = (url: string) => /^(https?:)?\//.test(url)

/**
 * Whether a request goes out unencrypted: always to a side service, which doesn't have the key, and for the answers to
 * published forms (`dynamicform`); all others only if the login doesn't ask for encryption.
 */
const travelsPlain = (url: string) =>
  (isAbsolute(url) && !url.startsWith(config.URL)) ||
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

/** Gives null for an empty body, with which the servers answer when they have found nothing. */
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

/** Builds a request with the login, the token against double submits and, if the login asks for it, encryption. */
export async function prepare(call: Call): Promise<Prepared> {
  const headers = headersFor(call)
  let { query = {}, body } = call
  if (!travelsPlain(call.url)) {
    const { encryptByEnAES } = cipher ?? (await startCipher())
    headers.Encryption = config.ENCRYPTION_MARKER
    if (body != null) body = { _params: encryptByEnAES(JSON.stringify(body)) }
    // Encoded here and once more by `plainQuery`: the servers decode it twice.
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

/** The addresses whose answers are still awaited. */
const awaited = new Set<string>()

export async function send({ address, ...request }: Prepared, signal?: AbortSignal): Promise<Reply> {
  // While the same GET of an earlier screen is under way, the browser would hold this one back, to answer it from its
  // cache. All others use the cache: without it, each request to another origin would need a preflight of its own.
  const isAwaited = request.method === 'GET' && awaited.has(address)
  awaited.add(address)
  try {
    const reply = await fetch(address, { ...request, signal, cache: isAwaited ? 'no-store' : 'default' })
    return { status: reply.status, headers: reply.headers, data: readBody(await reply.text()) }
  } finally {
    if (!isAwaited) awaited.delete(address)
  }
}

/** The plain body of a reply that may have come encrypted. */
export async function decrypted(data: unknown): Promise<unknown> {
  const cipherText = (data as { _result?: unknown } | null)?._result
  if (typeof cipherText !== 'string' || !cipherText) return data
  const { encryptByDeAES } = cipher ?? (await startCipher())
  return readBody(encryptByDeAES(cipherText))
}

/** Returns whole replies, not decrypted and without a time limit: for the form renderer and the role check. */
export const dfClient = {
  get: async (url: string, query?: Query) => send(await prepare({ method: 'GET', url, query })),
  post: async (url: string, body?: unknown) =>
    send(await prepare({ method: 'POST', url, body, headers: { 'Content-Type': 'application/json' } })),
}
