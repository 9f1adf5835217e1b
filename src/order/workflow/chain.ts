/**
 * Remembers which requests of a chain have succeeded, so that a repetition after a failure goes on where the
 * chain broke off and sends nothing twice. Another input starts a new chain.
 */
export function createChain() {
  const answers = new Map<string, unknown>()
  let input = ''

  return {
    /** Call with what the chain is about to send. */
    begin(given: unknown): void {
      const text = JSON.stringify(given)
      if (text !== input) answers.clear()
      input = text
    },
    /** Sends a request unless it has succeeded before; gives its answer either way. */
    async once<Answer>(name: string, send: () => Promise<Answer>): Promise<Answer> {
      if (!answers.has(name)) answers.set(name, await send())
      return answers.get(name) as Answer
    },
  }
}
