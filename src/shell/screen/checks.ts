type Maybe<T> = T | Promise<T>

export interface Check {
  /** The check is skipped unless this holds. */
  when?: () => boolean
  fails: () => Maybe<unknown>
  text: string | (() => string)
}

const textOf = ({ text }: Check) => (typeof text === 'function' ? text() : text)
const hit = async ({ when, fails }: Check) => (!when || when()) && !!(await fails())

/** The text of the first check that fails; the ones behind it are not looked at. */
export async function firstFailure(checks: Check[]): Promise<string | undefined> {
  for (const check of checks) if (await hit(check)) return textOf(check)
  return undefined
}

/** Runs every check, also for its side effects, and gives the text of the last one that fails. */
export async function allFailures(checks: Check[]): Promise<string | undefined> {
  let last: string | undefined
  for (const check of checks) if (await hit(check)) last = textOf(check)
  return last
}
