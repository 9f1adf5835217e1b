import { findCodes, type CodeQuery, type CodeRecord } from '@/api/codes'
import { toast } from '@/shell/notice'

export interface ScanRules {
  brandCode?: string | null
  orderType?: string
  /** 0: the order's goods are shipped from a warehouse. */
  goodsSource?: number | null
  /** The warehouses chosen on the screen: an empty list while none is, undefined or '' if no warehouse applies. */
  warehouseIds?: string[] | ''
  /** Looks the code up in the warehouses. */
  query?: CodeQuery
  /** If a link is scanned, only the code at its end counts. */
  link?: boolean
  /** Said when the scanner answers without a text. */
  unread?: string
}

/** Our own devices leave from a warehouse, which has to be chosen first. */
export function lacksWarehouse({ brandCode, orderType, goodsSource, warehouseIds }: ScanRules): boolean {
  if (brandCode !== config.QNINFOS_BRANDCODE || warehouseIds?.length) return false
  return orderType !== config.ORDERTYPECODE_INSTALL || goodsSource === 0
}

const codeMark = 'qrcode='

/** The record of a scanned code, or undefined if it can't be used. `isWanted`: whether to tell of a failed lookup. */
export async function resolveCode(
  scanned: string,
  rules: ScanRules,
  isWanted = () => true,
): Promise<CodeRecord | undefined> {
  const { warehouseIds, query, link } = rules
  const place = link ? scanned.indexOf(codeMark) : -1
  const code = place < 0 ? scanned : scanned.slice(place + codeMark.length)

  if (!query || !(query.materialIds || warehouseIds?.length))
    return warehouseIds ? undefined : { MaterialNO: code }
  const found = await findCodes(query, code, warehouseIds).catch(() => [])
  if (found.length === 1) return found[0]
  if (isWanted()) toast('编码获取失败，请检查后重新扫码')
  return undefined
}
