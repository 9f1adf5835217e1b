import { savePosition } from '@/api/install/construction'
import type { OrderRecord } from '@/api/install/orderRecord'
import { locate } from '@/shell/bridge/locate'
import { session } from '@/shell/session'

/** Records where the work was done, if the user did it himself. */
export async function recordPosition({ workOrderInfo, workServiceInfo }: OrderRecord): Promise<void> {
  const account = workServiceInfo?.serviceCode
  // The overhaul keeps accounts in capitals.
  if (!account || account.toUpperCase() !== session.get('userName')?.toUpperCase()) return
  const place = await locate()
  // The result is submitted already: a failure here is ignored.
  if (place) await savePosition(workServiceInfo, workOrderInfo, place).catch(() => undefined)
}
