type Maybe<T> = T | Promise<T>

export interface Check {
  /** The check is skipped unless this holds. */
  when?: () => boolean
  fails: () => Maybe<unknown>
  text: string | (() => string)
  /** The page of the screen's `<TabbedForm>` on which the faulty field stands. */
  page?: string | (() => string)
  /** The `data-field` of the element to scroll to. */
  field?: string
}

/** What is wrong: a text, with the page and the field to turn to if the check names them. */
export type Fault = string | { text: string; page?: string; field?: string }

/** Gives several checks the same `page`. */
export const onPage = (page: string, checks: Check[]): Check[] => checks.map((check) => ({ page, ...check }))

/** Gives several checks the same `field`. */
export const atField = (field: string, checks: Check[]): Check[] =>
  checks.map((check) => ({ field, ...check }))

const valueOf = <Value>(given: Value | (() => Value)) => (given instanceof Function ? given() : given)

function faultOf({ text, page, field }: Check): Fault {
  return page || field ? { text: valueOf(text), page: valueOf(page), field } : valueOf(text)
}
const hit = async ({ when, fails }: Check) => (!when || when()) && !!(await fails())

/** The fault of the first check that fails; the checks behind it do not run. */
export async function firstFailure(checks: Check[]): Promise<Fault | undefined> {
  for (const check of checks) if (await hit(check)) return faultOf(check)
  return undefined
}

/** Runs every check, also for its side effects, and returns the fault of the last one that fails. */
export async function allFailures(checks: Check[]): Promise<Fault | undefined> {
  let last: Fault | undefined
  for (const check of checks) if (await hit(check)) last = faultOf(check)
  return last
}
