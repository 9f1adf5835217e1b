import { shallowReactive } from 'vue'
import { failureToast } from '@/shell/http'

/** A list beside the order. A failed load leaves it empty, and is told only where there is a text for it. */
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
