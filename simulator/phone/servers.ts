import { shallowReactive } from 'vue'
import type { LoggedRequest } from '../shared/loggedRequest'
import type { OrderList } from '../shared/orderList'

/** The world of this desk; two tabs of one world work on the same orders. */
export const world = new URLSearchParams(location.search).get('world') ?? 'demo'

async function control<T>(method: string, path: string, body?: unknown): Promise<T> {
  const reply = await fetch(`/backend/control/${world}${path}`, { method, body: JSON.stringify(body) })
  if (!reply.ok) throw new Error(await reply.text())
  return (await reply.json()) as T
}

/** The ways in which the desk can make the servers behave, each with the failure that it sets. */
export const moods = {
  well: undefined,
  late: { delay: 3000 },
  silent: { silent: true },
  refusing: { status: 400, body: ['模拟的拒绝：请稍后重试'] },
  failing: { status: 500 },
  expired: { status: 444 },
}
export type Mood = keyof typeof moods

export const servers = {
  orders: (person: string) => control<OrderList[]>('GET', `/orders?person=${person}`),
  decide: (order: string, person: string, outcome: string) =>
    control('POST', `/orders/${order}/decision`, { person, outcome }),
  async behave(mood: Mood, path: string) {
    await control('DELETE', '/failures')
    if (moods[mood]) await control('POST', '/failures', { path, ...moods[mood] })
  },
  encrypt: (on: boolean) => control('POST', '/encryption', { on }),
  now: () => control<string>('GET', '/clock'),
  setClock: (now: string) => control<string>('POST', '/clock', { now }),
}

/** What the servers were asked, newest first; filled live. */
export const requests = shallowReactive<LoggedRequest[]>([])

export function follow(heard: (request: LoggedRequest) => void): void {
  const events = new EventSource(`/backend/control/${world}/events`)
  // Each connection begins with all that these servers have logged; after a change of their code that is nothing.
  events.onopen = () => (requests.length = 0)
  // The browser connects anew by itself, but gives up if the servers can't start: their code may be half-written.
  events.onerror = () => events.readyState === EventSource.CLOSED && setTimeout(() => follow(heard), 3000)
  events.onmessage = ({ data }) => {
    const request = JSON.parse(data as string) as LoggedRequest
    if (requests.some(({ number }) => number === request.number)) return
    requests.unshift(request)
    heard(request)
  }
}
