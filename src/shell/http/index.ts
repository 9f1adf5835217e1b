import { toast } from '../notice'
import { noticeHopLogin, session } from '../session'
import { ApiFailure, isPage, timeoutText, type Reply } from './failure'
import type { Query } from './query'
import { decrypted, prepare, send, type Call } from './request'

const timeLimit = 10_000

/** Sends a request. If no reply comes, it tells the user and throws an `ApiFailure` without a `response`. */
async function reach(call: Call): Promise<Reply> {
  // Outside the `try`: an error in our own code must not be shown as a network failure.
  const request = await prepare(call)
  const limit = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  function allowTime() {
    const due = performance.now() + timeLimit
    // A timer that fires late has slept with the page. The reply may be there, but unread: it gets its time anew.
    timer = setTimeout(() => (performance.now() > due + 1000 ? allowTime() : limit.abort()), timeLimit)
  }
  allowTime()
  try {
    return await send(request, limit.signal)
  } catch {
    const text = limit.signal.aborted ? timeoutText : '网络异常，请检查网络后重试'
    toast(text)
    throw new ApiFailure(text)
  } finally {
    clearTimeout(timer)
  }
}

/** A gateway may answer with an HTML page and a status of success: that counts as a failure. */
const isAnswer = ({ status, headers, data }: Reply) =>
  status >= 200 && status < 300 && !(headers.get('content-type')?.includes('text/html') && isPage(data))

async function exchange<T>(call: Call): Promise<T> {
  const reply = await reach(call)
  const token = reply.headers.get('x-check-submit-repeat')
  if (token) session.set('orderTimeStamp', token)
  if (reply.status === 444) noticeHopLogin()
  try {
    reply.data = await decrypted(reply.data)
  } catch {
    throw new ApiFailure('The reply could not be decrypted', reply)
  }
  if (isAnswer(reply)) return reply.data as T
  if (reply.status === 500) toast('服务器异常,请稍后再试')
  throw new ApiFailure(`Status ${reply.status}`, reply)
}

const headers = (type: string, appKey?: string) => ({ 'Content-Type': type, appKey, platform: '0' })

/** Sends requests to the servers. Only src/api calls it: screens use the functions there, which hold the paths. */
export const $api = {
  get: <T>(url: string, query?: Query, appKey?: string) =>
    exchange<T>({ method: 'GET', url, query, headers: headers('application/json', appKey) }),
  post: <T>(url: string, body?: unknown, appKey?: string) =>
    exchange<T>({ method: 'POST', url, body, headers: headers('application/json; charset=UTF-8', appKey) }),
}

export {
  ApiFailure,
  failsWith,
  failureToast,
  firstMessage,
  fullFailureToast,
  isOutcomeUnknown,
  isTimeout,
  isUnanswered,
  plainFailureToast,
} from './failure'
export { createFiling } from './filing'
export { dfClient } from './request'
