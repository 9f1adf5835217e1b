import type { Wire } from './world'

const isRecord = (value: unknown): value is Wire =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * Merges records field by field; any other value replaces the old one. Only a record's own fields are merged: through
 * `__proto__`, a request could change every object of the dev server.
 */
export function merge<T extends object>(into: T, changes: object): T {
  const target = into as Wire
  for (const [name, value] of Object.entries(changes)) {
    const present = Object.hasOwn(target, name) ? target[name] : undefined
    if (isRecord(present) && isRecord(value)) merge(present, value)
    else target[name] = value
  }
  return into
}
