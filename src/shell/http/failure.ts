import { toast } from '../notice'
import { reportUncaught } from '../util/reportUncaught'

export interface Reply {
  status: number
  headers: Headers
  data: unknown
}

/** A request that did not succeed; without a reply nothing came back, and the client has told the user. */
export class ApiFailure extends Error {
  constructor(
    message: string,
    readonly response?: Reply,
  ) {
    super(message)
    this.name = 'ApiFailure'
  }
}

/** No reply came; the client has told the user so. */
export const isUnanswered = (failure: unknown) => failure instanceof ApiFailure && !failure.response

export const timeoutText = '请求超时,请稍后再试'

/** The server stayed silent for too long; any other unanswered request has not reached it. */
export const isTimeout = (failure: unknown) =>
  failure instanceof ApiFailure && failure.message === timeoutText

/**
 * Nobody knows whether the request has been carried out: no reply came, a server or gateway broke down over it, or
 * something unreadable stood in place of the answer. Only a refusal (4xx) says that nothing was done.
 */
export function isOutcomeUnknown(failure: unknown): boolean {
  if (!(failure instanceof ApiFailure)) return false
  const { response } = failure
  return !response || response.status < 400 || response.status >= 500
}

export const isPage = (body: unknown) => typeof body === 'string' && /^\s*</.test(body)

/** The main API answers a list of texts, some side services a record with one. */
function messageIn(body: unknown): unknown {
  if (Array.isArray(body)) return body[0]
  if (typeof body !== 'object' || !body) return body
  const { AllMessages, message, errorMessages } = body as Record<string, unknown>
  return AllMessages || messageIn(errorMessages) || message
}

/** What the server says about a failure, in its own words; empty when it says nothing that a person can read. */
export function firstMessage(failure: unknown): string {
  const text = failure instanceof ApiFailure ? messageIn(failure.response?.data) : undefined
  return typeof text === 'string' && !isPage(text) ? text : ''
}

/** Every text of the server's refusal, where `firstMessage` gives the first. */
export function allMessages(failure: unknown): string {
  const body = failure instanceof ApiFailure ? failure.response?.data : undefined
  if (!Array.isArray(body)) return firstMessage(failure)
  return body.filter((text) => text && typeof text === 'string').join(',')
}

/**
 * Shows what failed and the server's reason, or a text of the screen where the server gives none; silent when no
 * reply came, since the client has spoken already. Faults of our own are reported, too.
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

/** Shows all that the server says about a failure. */
export const fullFailureToast = failureToast('', '', allMessages)

/** Shows what failed in a text of the screen alone; silent, too, when no reply came. */
export const plainFailureToast = (text: string) => (failure: unknown) => {
  if (!isUnanswered(failure)) toast(text)
}
