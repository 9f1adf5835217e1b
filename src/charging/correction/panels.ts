import type { OrderHead } from '@/api/charging/orders'
import { statusIn } from '@/api/workStatus'
import { OrderType, Status } from '../codes'

export type Group = 'survey' | 'addOn' | 'installation' | 'afterSale'

interface Panel {
  title: string
  groups: Group[]
}

const isInstalled = statusIn(Status.installInspection, Status.installation, Status.completed)

/** The files that can be corrected, in the order in which they are shown and sent. */
export function panelsOf({ orderType, workStatus }: OrderHead): Panel[] {
  if (orderType === OrderType.afterSale) return [{ title: '售后信息', groups: ['afterSale'] }]
  if (orderType !== OrderType.installation) return []
  const survey: Panel = { title: '勘测信息', groups: ['survey'] }
  return isInstalled(workStatus)
    ? [survey, { title: '安装信息', groups: ['addOn', 'installation'] }]
    : [survey]
}
