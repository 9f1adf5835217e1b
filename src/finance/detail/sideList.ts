import { shallowReactive } from 'vue'
import { failureToast } from '@/shell/http'

/** A list that is loaded in addition to the order. A failed load is reported only if there is a `failed` text. */
export function useSideList<Args extends unknown[], Entry>(
  find: (...args: Args) => Promise<Entry[] | null | undefined>,
  failed?: string,
) {
  const list = shallowReactive({
    entries: [] as Entry[],
    load(...args: Args): void {
      find(...args).then(
        (found) => (list.entries = found ?? []),
        failed ? failureToast(failed) : () => undefined,
      )
    },
  })
  return list
}
