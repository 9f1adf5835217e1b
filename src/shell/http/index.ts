import { toast } from '../notice'
import { noticeHopLogin, session } from '../session'
import { ApiFailure, isPage, timeoutText, type Reply } from './failure'
import type { Query } from './query'
import { decrypted, send, type Call } from './request'

const timeLimit = 10_000

/** The reply, or a failure that the user has been told about: the server stayed silent or out of reach. */
async function reach(call: Call): Promise<Reply> {
  const limit = new AbortController()
  const timer = setTimeout(() => limit.abort(), timeLimit)
  try {
    return await send({ ...call, signal: limit.signal })
  } catch {
    const text = limit.signal.aborted ? timeoutText : '网络异常，请检查网络后重试'
    toast(text)
    throw new ApiFailure(text)
  } finally {
    clearTimeout(timer)
  }
}

/** A gateway may put a page in place of the answer and still call it a success. */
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

/** Every request of every screen. Screens call the functions of src/api, which hold the paths. */
export const $api = {
  get: <T>(url: string, query?: Query, appKey?: string) =>
    exchange<T>({ method: 'GET', url, query, headers: headers('application/json', appKey) }),
  post: <T>(url: string, body?: unknown, appKey?: string) =>
    exchange<T>({ method: 'POST', url, body, headers: headers('application/json; charset=UTF-8', appKey) }),
}

export {
  ApiFailure,
  failureToast,
  firstMessage,
  fullFailureToast,
  isOutcomeUnknown,
  isTimeout,
  isUnanswered,
  plainFailureToast,
} from './failure'
export { dfClient } from './request'
