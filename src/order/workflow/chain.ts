/**
 * Remembers which requests of a chain have succeeded, so that a repetition after a failure goes on where the
 * chain broke off and sends nothing twice. Another input starts a new chain.
 */
export function createChain() {
  const answers = new Map<string, unknown>()
  let input = ''

  return {
    /** Call with what the chain is about to send; true when another input left a chain half finished. */
    begin(given: unknown): boolean {
      const text = JSON.stringify(given)
      if (text === input) return false
      const broken = answers.size > 0
      answers.clear()
      input = text
      return broken
    },
    /** Sends a request unless it has succeeded before; gives its answer either way. */
    async once<Answer>(name: string, send: () => Promise<Answer>): Promise<Answer> {
      if (!answers.has(name)) answers.set(name, await send())
      return answers.get(name) as Answer
    },
  }
}
