import type { OrderRecord } from '@/api/install/orderRecord'
import { checkOldMaterial } from '@/api/install/returns'
import { failureToast } from '@/shell/http'
import { alertDialog } from '@/shell/notice'
import { isOwnBrand, rowsOf } from '../devices/materials'

interface Wording {
  /** Stands in front of the server's reason. */
  context?: string
  /** If the warehouses can't be asked, the user is told why the submit failed, not why that request did. */
  hidesCheckFailure?: boolean
}

/** Tells why a submit failed: the warehouses hold old data on a fitted device of ours, or else the server's reason. */
export async function explainFailedSubmit(
  order: OrderRecord,
  failure: unknown,
  { context = '', hidesCheckFailure }: Wording = {},
): Promise<void> {
  const tell = failureToast(context)
  const rows = rowsOf(order, isOwnBrand)
  try {
    if (!rows.length || (await checkOldMaterial(rows.map(({ materialNo }) => materialNo))))
      return tell(failure)
  } catch (checkFailure) {
    return tell(hidesCheckFailure ? failure : checkFailure)
  }
  await alertDialog({ message: '原设备中存在旧数据，请联系运维处理！' })
}
