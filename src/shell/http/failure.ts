import { toast } from '../notice'
import { reportUncaught } from '../util/reportUncaught'

export interface Reply {
  status: number
  headers: Headers
  data: unknown
}

/** A request that failed. Without a `response` no reply came, and `$api` has already shown a toast that says so. */
export class ApiFailure extends Error {
  constructor(
    message: string,
    readonly response?: Reply,
  ) {
    super(message)
    this.name = 'ApiFailure'
  }
}

/** No reply came, and `$api` has already shown a toast that says so. */
export const isUnanswered = (failure: unknown) => failure instanceof ApiFailure && !failure.response

export const timeoutText = '请求超时,请稍后再试'

/** The servers did not answer in time; any other unanswered request failed because of the network. */
export const isTimeout = (failure: unknown) =>
  failure instanceof ApiFailure && failure.message === timeoutText

/**
 * The servers may or may not have carried out the request: no reply came, a server or gateway answered with an error
 * (5xx), or the reply was unreadable. Only a refusal (4xx) says that nothing was done.
 */
export function isOutcomeUnknown(failure: unknown): boolean {
  if (!(failure instanceof ApiFailure)) return false
  const { response } = failure
  return !response || response.status < 400 || response.status >= 500
}

export const isPage = (body: unknown) => typeof body === 'string' && /^\s*</.test(body)

/** The main API refuses with a list of texts, some side services with a record that holds one. */
function messageIn(body: unknown): unknown {
  if (Array.isArray(body)) return body[0]
  if (typeof body !== 'object' || !body) return body
  const { AllMessages, message, errorMessages } = body as Record<string, unknown>
  return AllMessages || messageIn(errorMessages) || message
}

/** The servers' first message about a failure; empty when they give none that a person can read. */
export function firstMessage(failure: unknown): string {
  const text = failure instanceof ApiFailure ? messageIn(failure.response?.data) : undefined
  return typeof text === 'string' && !isPage(text) ? text : ''
}

/** All messages of the servers' refusal, joined by commas. */
export function allMessages(failure: unknown): string {
  const body = failure instanceof ApiFailure ? failure.response?.data : undefined
  if (!Array.isArray(body)) return firstMessage(failure)
  return body.filter((text) => text && typeof text === 'string').join(',')
}

/**
 * Shows `context` and behind it the servers' reason, or `otherwise` if they give none. Shows nothing when no reply
 * came, since `$api` has said so already. An error in our own code is also reported to the servers.
 */
export const failureToast =
  (context: string, otherwise = '', reasonOf = firstMessage) =>
  (failure: unknown) => {
    if (isUnanswered(failure)) return
    if (!(failure instanceof ApiFailure)) reportUncaught(failure)
    const text = context + (reasonOf(failure) || otherwise)
    toast(text.replace(/[,，]$/, '') || '服务器异常,请稍后再试')
  }

/** For one request among several of a load: tells which one has failed, and fails the load. */
export const failsWith =
  (context: string) =>
  (failure: unknown): never => {
    failureToast(context)(failure)
    throw failure
  }

/** Shows all that the servers say about a failure. */
export const fullFailureToast = failureToast('', '', allMessages)

/** Shows only this text, without the servers' reason; nothing when no reply came. */
export const plainFailureToast = (text: string) => (failure: unknown) => {
  if (!isUnanswered(failure)) toast(text)
}
