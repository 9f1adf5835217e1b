import { $api } from '@/shell/http'

/** A device, card or part that lies in a warehouse, under its number. */
export interface CodeRecord {
  MaterialNO: string
  MaterialID?: string | null
  MaterialName?: string | null
  StockLocationId?: string | null
  StockLocationName?: string | null
}

/** A search for codes in the warehouses. Each screen adds filters of its own, in a spelling of its own. */
export interface CodeQuery {
  MaterialNo?: string
  warehouseIds?: unknown
  materialIds?: string[] | null
  MaterialIds?: string[] | null
  [limit: string]: unknown
}

/** The codes that match the query as it is. */
export async function findInStock(query: CodeQuery): Promise<CodeRecord[]> {
  const reply = await $api.post<{ Data?: CodeRecord[] | null } | null>(
    `${config.WAREHOUSECENTER_BASEURL}OutwardInterface/GetCodeByModel`,
    query,
    config.WAREHOUSECENTER_APPKEY,
  )
  return reply?.Data ?? []
}

/** The codes that contain the text. The text is written into `query` itself: an order's row keeps its last search. */
export const findCodes = (query: CodeQuery, text: string, warehouseIds?: string[] | '') =>
  findInStock(Object.assign(query, { MaterialNo: text, warehouseIds }))

/** Logs a code that no warehouse knows, for the developers. Nobody waits for the answer. */
export const reportMissingCode = (query: CodeQuery) =>
  void $api.post('Common/AppWebRenderLog', { log: JSON.stringify(query) }).catch(() => undefined)
