import { beforeEach, vi } from 'vitest'

/** For tests: the requests that were sent, oldest first. */
export const sent: { path: string; data: unknown }[] = []
/** The servers' answers by path; all other requests are answered with null. */
export const answers: Record<string, unknown> = {}
/** As an answer: the servers refuse. */
export const refuse = Symbol('refuse')

vi.stubGlobal('fetch', async (address: string, { body }: { body?: string }) => {
  const { pathname, searchParams } = new URL(address, 'http://phone')
  const path = pathname.replace('/backend/order/api/', '')
  sent.push({ path, data: body ? JSON.parse(body) : Object.fromEntries(searchParams) })
  const answer = answers[path] ?? null
  if (typeof answer === 'function') return answer()
  const status = answer === refuse ? 400 : 200
  return new Response(JSON.stringify(answer === refuse ? ['服务器的理由'] : answer), { status })
})

/** These answers, and no others. */
export function answerWith(given: Record<string, unknown>): void {
  for (const path of Object.keys(answers)) delete answers[path]
  Object.assign(answers, given)
}

beforeEach(() => {
  sent.length = 0
  answerWith({})
})
