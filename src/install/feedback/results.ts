import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { install, overhaul, removal } from '../orderTypes'

/** What becomes of an order that cannot be worked on as agreed, by the servers' codes. */
export const newDate = 1
export const waiting = 2
export const closing = 3
export const anotherVisit = 6

export type Result = typeof newDate | typeof waiting | typeof closing | typeof anotherVisit

interface Kind {
  text: string
  /** The dictionary's code for the reasons, without the order's type in front. */
  reasons: string
  /** Only where another visit is agreed: how the labels of its time and place begin. */
  visit?: string
}

const again = { reasons: 'AppointFail' }

export const results: Record<Result, Kind> = {
  [newDate]: { text: '改约', visit: '改约', ...again },
  [waiting]: { text: '等通知', reasons: 'WaitNotice' },
  [closing]: { text: '请求关闭', reasons: 'QueryClose' },
  [anotherVisit]: { text: '需再次上门', visit: '再次上门', ...again },
}

const lines: Record<string, string | undefined> = {
  [install]: 'Install',
  [overhaul]: 'Overhaul',
  [removal]: 'Dismantle',
}

/** The dictionary's code for the reasons that an order of this type and client may have. */
export const reasonsFor = ({ orderType, customerId }: WorkOrderInfo, result: Result): string =>
  result === closing && clientTraits(customerId).closeReasons
    ? 'CloseReasonMS'
    : `${lines[orderType] ?? 'Common'}-${results[result].reasons}`

/** The reason that needs a screenshot of the chat or call with the customer. */
export const toBeProven = 'InstallAppointFail000'
