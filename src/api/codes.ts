import { $api } from '@/shell/http'

/** A device, card or part that lies in a warehouse, under its number. */
export interface CodeRecord {
  MaterialNO: string
  MaterialID?: string | null
  MaterialName?: string | null
  StockLocationId?: string | null
  StockLocationName?: string | null
}

/** What a screen asks the warehouses for; it adds limits of its own, spelt as its record spells them. */
export interface CodeQuery {
  MaterialNo?: string
  warehouseIds?: unknown
  materialIds?: string[] | null
  MaterialIds?: string[] | null
  [limit: string]: unknown
}

/** The codes that fit a question which is complete as it stands. */
export async function findInStock(query: CodeQuery): Promise<CodeRecord[]> {
  const reply = await $api.post<{ Data?: CodeRecord[] | null } | null>(
    `${config.WAREHOUSECENTER_BASEURL}OutwardInterface/GetCodeByModel`,
    query,
    config.WAREHOUSECENTER_APPKEY,
  )
  return reply?.Data ?? []
}

/** The codes that hold the text. What was asked stays in the query, as the orders' rows keep it. */
export const findCodes = (query: CodeQuery, text: string, warehouseIds?: string[] | '') =>
  findInStock(Object.assign(query, { MaterialNo: text, warehouseIds }))

/** Tells the developers of a code that no warehouse knows; nobody waits for it. */
export const reportMissingCode = (query: CodeQuery) =>
  void $api.post('Common/AppWebRenderLog', { log: JSON.stringify(query) }).catch(() => undefined)
