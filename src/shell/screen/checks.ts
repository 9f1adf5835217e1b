type Maybe<T> = T | Promise<T>

export interface Check {
  /** The check is skipped unless this holds. */
  when?: () => boolean
  fails: () => Maybe<unknown>
  text: string | (() => string)
  /** The page of the screen's `<TabbedForm>` on which it is mended. */
  page?: string | (() => string)
  /** The `data-field` of the element in which it is mended. */
  field?: string
}

/** What is wrong: a text, and where it is mended if the check names the place. */
export type Fault = string | { text: string; page?: string; field?: string }

/** Rows whose fields stand on one page. */
export const onPage = (page: string, checks: Check[]): Check[] => checks.map((check) => ({ page, ...check }))

/** Rows that are mended in one place. */
export const atField = (field: string, checks: Check[]): Check[] =>
  checks.map((check) => ({ field, ...check }))

const valueOf = <Value>(given: Value | (() => Value)) => (given instanceof Function ? given() : given)

function faultOf({ text, page, field }: Check): Fault {
  return page || field ? { text: valueOf(text), page: valueOf(page), field } : valueOf(text)
}
const hit = async ({ when, fails }: Check) => (!when || when()) && !!(await fails())

/** What the first check that fails says; the ones behind it are not looked at. */
export async function firstFailure(checks: Check[]): Promise<Fault | undefined> {
  for (const check of checks) if (await hit(check)) return faultOf(check)
  return undefined
}

/** Runs every check, also for its side effects, and gives what the last one that fails says. */
export async function allFailures(checks: Check[]): Promise<Fault | undefined> {
  let last: Fault | undefined
  for (const check of checks) if (await hit(check)) last = faultOf(check)
  return last
}
