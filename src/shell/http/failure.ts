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

/** No reply came: nobody knows whether the request has arrived. */
export const isUnanswered = (failure: unknown) => failure instanceof ApiFailure && !failure.response

export const isPage = (body: unknown) => typeof body === 'string' && /^\s*</.test(body)

/** The main API answers a list of texts, some side services a record with one. */
function messageIn(body: unknown): unknown {
  if (Array.isArray(body)) return body[0]
  if (typeof body !== 'object' || !body) return body
  const { AllMessages, message } = body as { AllMessages?: unknown; message?: unknown }
  return AllMessages || message
}

/** What the server says about a failure, in its own words; empty when it says nothing that a person can read. */
export function firstMessage(failure: unknown): string {
  const text = failure instanceof ApiFailure ? messageIn(failure.response?.data) : undefined
  return typeof text === 'string' && !isPage(text) ? text : ''
}

/**
 * Shows what failed and the server's reason, or a text of the screen where the server gives none; silent when no
 * reply came, since the client has spoken already. Faults of our own are reported, too.
 */
export const failureToast =
  (context: string, otherwise = '') =>
  (failure: unknown) => {
    if (isUnanswered(failure)) return
    if (!(failure instanceof ApiFailure)) reportUncaught(failure)
    const text = context + (firstMessage(failure) || otherwise)
    toast(text.replace(/[,，]$/, '') || '服务器异常,请稍后再试')
  }

/** Shows what failed in a text of the screen alone; silent, too, when no reply came. */
export const plainFailureToast = (text: string) => (failure: unknown) => {
  if (!isUnanswered(failure)) toast(text)
}
