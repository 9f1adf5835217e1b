/** Refuses a request as the servers do: a status and a list with one message text. */
export class Refusal extends Error {
  constructor(
    text: string,
    readonly status: 400 | 401 | 403 | 404 | 444 | 500 = 400,
  ) {
    super(text)
  }
}
