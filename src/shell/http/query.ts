export type Query = Record<string, unknown>

const given = (query: Query) => Object.entries(query).filter(([, value]) => value != null)
const pair = (name: string, value: unknown) =>
  `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`

/** The query that an encrypted request hides in its cipher text: a list is one comma-joined value. */
export const toURLSearchParams = (query: Query): string =>
  given(query)
    .map(([name, value]) => pair(name, value))
    .join('&')

/** The query as it stands in the address: a list repeats its key. */
export const plainQuery = (query: Query): string =>
  given(query)
    .flatMap(([name, value]) => (Array.isArray(value) ? value : [value]).map((one) => pair(name, one)))
    .join('&')
