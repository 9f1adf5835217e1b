import { findCodes, type CodeQuery, type CodeRecord } from '@/api/codes'
import { toast } from '@/shell/notice'

export interface ScanRules {
  brandCode?: string | null
  orderType?: string
  /** 0: the order's goods are shipped from a warehouse. */
  goodsSource?: number | null
  /** The warehouses chosen on the screen; none given when no warehouse applies. */
  warehouseIds?: string[] | ''
  /** Looks the code up in the warehouses. */
  query?: CodeQuery
  /** A scanned link counts for the code at its end. */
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

/** The record of a scanned code, or nothing when the scan is refused; while it is wanted, the user is told why. */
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
