import { toast } from '../notice'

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

const isPage = (text: string) => /^\s*</.test(text)

/** What the server says about a failure, in its own words; empty when it says nothing that a person can read. */
export function firstMessage(failure: unknown): string {
  const body = failure instanceof ApiFailure ? failure.response?.data : undefined
  const text = Array.isArray(body) ? (body[0] as unknown) : body
  return typeof text === 'string' && !isPage(text) ? text : ''
}

/** Shows what failed and the server's reason; silent when no reply came, since the client has spoken already. */
export const failureToast = (context: string) => (failure: unknown) => {
  if (failure instanceof ApiFailure && !failure.response) return
  toast(context + firstMessage(failure))
}
