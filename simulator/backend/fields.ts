import { Refusal } from './refusal'
import type { Wire } from './world'

interface Kinds {
  text: string
  number: number
  flag: boolean
  list: unknown[]
  record: Wire
  any: unknown
}

/** What a request must carry. A question mark: may be absent or null. */
export type Fields = Record<string, keyof Kinds | `${keyof Kinds}?`>

export type Given<F extends Fields> = Wire & {
  [Name in keyof F]: F[Name] extends `${infer Kind extends keyof Kinds}?`
    ? Kinds[Kind] | null | undefined
    : Kinds[F[Name] & keyof Kinds]
}

const fits: Record<keyof Kinds, (value: unknown) => boolean> = {
  text: (value) => typeof value === 'string',
  number: (value) => typeof value === 'number',
  flag: (value) => typeof value === 'boolean',
  list: Array.isArray,
  record: (value) => typeof value === 'object' && !Array.isArray(value),
  any: () => true,
}

/** In a query every value is text: these turn it into the kind that the field asks for. */
const fromAddress: Partial<Record<keyof Kinds, (value: unknown) => unknown>> = {
  number: (value) => (value === '' || Number.isNaN(Number(value)) ? value : Number(value)),
  flag: (value) => (value === 'true' ? true : value === 'false' ? false : value),
  list: (value) => [value].flat().flatMap((part) => String(part).split(',')),
}

/** The servers don't mind the letter case of a key, and the screens differ in it. */
const valueOf = (name: string, given: Wire) =>
  given[name] ?? Object.entries(given).find(([key]) => key.toLowerCase() === name.toLowerCase())?.[1]

/** The fields of a request, each of its kind; refuses what the real servers could not read. */
export function readFields<F extends Fields>(fields: F, given: Wire, inAddress: boolean): Given<F> {
  const read: Wire = { ...given }
  for (const [name, rule] of Object.entries(fields)) {
    const kind = rule.replace('?', '') as keyof Kinds
    const value = valueOf(name, given)
    if (value === undefined || value === null) {
      if (rule.endsWith('?')) continue
      throw new Refusal(`The field "${name}" is missing`)
    }
    read[name] = inAddress ? (fromAddress[kind]?.(value) ?? value) : value
    if (!fits[kind](read[name]))
      throw new Refusal(`The field "${name}" must be a ${kind}, not ${JSON.stringify(value)}`)
  }
  return read as Given<F>
}
