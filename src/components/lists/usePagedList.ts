import { shallowReactive } from 'vue'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'

interface Paging<Row> {
  /** The rows of a page, counted from 1; an empty page is the end. */
  find: (page: number, text: string) => Promise<Row[]>
  /** What the list shows of a page. */
  shown?: (rows: Row[]) => Row[]
  /** Said in front of the server's reason. */
  failed: string
}

/** A list that grows page by page; a page that a new search has overtaken is dropped. */
export function usePagedList<Row>({ find, shown = (rows) => rows, failed }: Paging<Row>) {
  const request = latest(find)
  let page = 0
  let sought = ''

  const list = shallowReactive({
    rows: [] as Row[],
    /** True before the first search, too, so that Vant's list doesn't load anything by itself. */
    loading: true,
    finished: false,
    /** A page could not be loaded, which ends the list. */
    broken: false,

    async more() {
      list.loading = true
      const found = await request(++page, sought).catch(failureToast(failed))
      list.rows = [...list.rows, ...shown(found ?? [])]
      list.loading = false
      list.finished = !found?.length
      list.broken = !found
    },

    search(text: string): Promise<void> {
      page = 0
      sought = text
      list.rows = []
      list.finished = false
      return list.more()
    },
  })
  return list
}

export type PagedList<Row = unknown> = ReturnType<typeof usePagedList<Row>>
