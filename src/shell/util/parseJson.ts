/**
 * Drops the key by which Vue recognises a rendered element: the text may be another user's, and Vue would put such an
 * element's HTML into the page.
 */
const withoutElements = (key: string, value: unknown) => (key === '__v_isVNode' ? undefined : value)

/** The parsed text, or the fallback when there is none or it is no JSON. */
export function parseJson<T>(text: string | null | undefined, fallback: T): T {
  try {
    return text ? (JSON.parse(text, withoutElements) as T) : fallback
  } catch {
    return fallback
  }
}

/** What the phone hands over arrives as JSON text on one platform and as a value on the other. */
export function textOrValue<T>(given: unknown): T | undefined {
  return typeof given === 'string' ? parseJson<T | undefined>(given, undefined) : (given as T)
}
