import { useRoute, type LocationQueryValue } from 'vue-router'

type Reader<T> = (text: string | undefined) => T

/** The router gives every query value as text; these readers turn it into the type that was meant. */
export const text: Reader<string> = (value) => value ?? ''
export const number: Reader<number | undefined> = (value) => (value ? Number(value) : undefined)
export const flag: Reader<boolean> = (value) => value === 'true' || value === '1'

const first = (value: LocationQueryValue | LocationQueryValue[] | undefined) =>
  (Array.isArray(value) ? value[0] : value) ?? undefined

/** The queries of the screen that is being set up, read once: later the current route may be another's. */
export function useQuery<Readers extends Record<string, Reader<unknown>>>(
  readers: Readers,
): { [Name in keyof Readers]: ReturnType<Readers[Name]> } {
  const { query } = useRoute()
  return Object.fromEntries(
    Object.entries(readers).map(([name, read]) => [name, read(first(query[name]))]),
  ) as { [Name in keyof Readers]: ReturnType<Readers[Name]> }
}
