import { savePosition } from '@/api/install/construction'
import type { OrderRecord } from '@/api/install/orderRecord'
import { callAndWait, bridge, getPlatformInfo } from '@/shell/bridge'
import { session } from '@/shell/session'

/** Where the user is, if he lets the app know; only Android tells at once. */
async function locate() {
  const place = getPlatformInfo()
    ? bridge.getLocation()
    : await callAndWait(bridge.getLocation, 'getLocation')
  return place?.permisson ? place : undefined
}

export const mayLocate = async () => !!(await locate())

/** Who has done the work himself leaves word of where that was. */
export async function recordPosition({ workOrderInfo, workServiceInfo }: OrderRecord): Promise<void> {
  const account = workServiceInfo?.serviceCode
  if (!account || account !== session.get('userName')) return
  const place = await locate()
  // The result is in; nobody waits for this.
  if (place) await savePosition(workServiceInfo, workOrderInfo, place).catch(() => undefined)
}
