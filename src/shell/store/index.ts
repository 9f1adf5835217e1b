import { reactive } from 'vue'

type ListName<Records> = {
  [Name in keyof Records]-?: Records[Name] extends unknown[] ? Name : never
}[keyof Records]
type ItemOf<List> = List extends (infer Item)[] ? Item : never

/** The ways in which an action changes a record. */
const changesOf = <Records>(records: Records) => ({
  records,
  replace:
    <Name extends keyof Records>(name: Name) =>
    (value: Records[Name]) =>
      void (records[name] = value),
  /** Top-level fields only: a record inside the given fields takes the place of the old one whole. */
  merge:
    <Name extends keyof Records>(name: Name) =>
    (fields: Partial<Records[Name]>) =>
      void Object.assign(records[name] as object, fields),
  append:
    <Name extends ListName<Records>>(name: Name) =>
    (item: ItemOf<Records[Name]>) =>
      void (records[name] as unknown[]).push(item),
  empty: (name: ListName<Records>) => () => void ((records[name] as unknown[]) = []),
})

const store = reactive({})

/**
 * Adds a business line's records and actions to the page's one store, and returns the store with the types of that
 * line. The store hands records from one screen to the next for as long as the page lives.
 */
export function addToStore<Records extends object, Actions extends object>(
  startValues: Records,
  actions: (changes: ReturnType<typeof changesOf<Records>>) => Actions,
): Readonly<Records> & Actions {
  const records = Object.assign(store, startValues)
  const appStore = Object.assign(records, actions(changesOf<Records>(records)))
  // Within reach of the debug console and of the simulated phone.
  Object.assign(globalThis, { appStore })
  return appStore
}
