import { FeedbackKind, type BatchOrder } from '@/api/vehicle/feedback'
import type { Place, VehicleOrderInfo } from '@/api/vehicle/orders'
import { statusIn, WorkStatus } from '@/api/workStatus'
import type { Menu } from '@/shell/bridge'
import { grants, menusAbout } from '../rights'

/** The contact "somebody else", whose name is typed in. */
export const somebodyElse = '其他'

/** When and where an errand is to be done. */
export type Visit = Place & { requireTime?: string | null }

/** What a feedback is about: one order, or several at once. */
export interface Target {
  isBatch: boolean
  orders: Pick<BatchOrder, 'id' | 'appCode'>[]
  /** Time and place before the feedback. */
  visit: Visit
  /** True until all orders are accepted: rescheduling them or letting them wait then needs a right. */
  needsRight: boolean
  subjects: (string | null | undefined)[]
  contacts: string[]
  /** Decides which files are required, together with the visit and the kind of feedback. */
  record: object
}

const { awaitingDispatch, awaitingAcceptance, returned, inProgress } = WorkStatus

export function singleTarget(id: string, order: VehicleOrderInfo): Target {
  const { orderInfo: info, carInfo, recordInfo } = order
  const names = [info?.linkMan, info?.secondLinkMan, carInfo?.userName, somebodyElse]
  return {
    isBatch: false,
    orders: [{ id, appCode: info?.appCode }],
    visit: info ?? {},
    needsRight: statusIn(awaitingDispatch, awaitingAcceptance, returned)(info?.workStatus),
    subjects: recordInfo?.map(({ subjectName }) => subjectName) ?? [],
    contacts: [...new Set(names.flatMap((name) => name || []))],
    record: order,
  }
}

export function batchTarget(orders: BatchOrder[], contacts: string[]): Target {
  const { proCode, proName, cityCode, cityName } = orders[0]
  return {
    isBatch: true,
    orders,
    visit: { proCode, proName, cityCode, cityName, areaName: '' },
    needsRight: orders.some(({ workStatus }) => workStatus !== inProgress),
    subjects: orders.map(({ subjectName }) => subjectName),
    contacts,
    record: { returnOrderList: orders },
  }
}

/** The kinds of feedback that the user may give, and the one that is preselected. */
export function kindsFor({ needsRight }: Pick<Target, 'needsRight'>, menus: Menu[] = []) {
  const { reschedule, wait, closing } = FeedbackKind
  if (!needsRight || grants(menus, 'everyFeedback')) return { offered: [reschedule, wait, closing] }
  const hasNoSay = menus.length > 0 && !menusAbout(menus, 'everyFeedback').length
  return { offered: [closing], chosen: hasNoSay ? closing : undefined }
}

/** The dictionary of the reasons for a new date. */
export function changeReasonsFor({ subjects }: Pick<Target, 'subjects'>) {
  if (subjects.includes('车辆抵押') || subjects.includes('车辆质押')) return 'MortgageChangeReason7101'
  return subjects.includes('解除车辆抵押') ? 'ReleaseChangeReason7101' : 'OtherChangeReason7101'
}
