/** A request as the backends write it down: decrypted, with its answer's status. */
export interface LoggedRequest {
  number: number
  at: string
  method: string
  service: string
  path: string
  query: Record<string, unknown>
  body: unknown
  headers: Record<string, string>
  /** 0 while no answer has been given. */
  status: number
}
