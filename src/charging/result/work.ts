import type { ChargerOrder } from '@/api/charging/orders'
import type { Person } from '@/api/people'
import type { Check } from '@/shell/screen/checks'
import { isBlank, type ResultAction } from '../order'

export type Worker = Pick<Person, 'id' | 'name' | 'loginName'>

/** Adds the parts of the record that say who did the work, when it was finished, and how far the way was. */
export function openWork(order: ChargerOrder) {
  order.workServiceInfo ??= { completeTime: null }
  order.chpWorkOrderInfo ??= { distance: null }
}

export const takeWorker = (order: ChargerOrder, { id, name, loginName }: Worker) =>
  Object.assign((order.workServiceInfo ??= {}), { serviceCode: loginName, serviceName: name, serviceId: id })

export const workChecks = (order: ChargerOrder, texts: { worker: string; time: string }): Check[] => [
  { fails: () => !order.workServiceInfo?.serviceCode, text: texts.worker, field: 'worker' },
  { fails: () => !order.workServiceInfo?.completeTime, text: texts.time, field: 'completeTime' },
  { fails: () => isBlank(order.chpWorkOrderInfo?.distance), text: '请选择单程服务距离', field: 'distance' },
]

export const reasonCheck = (order: ChargerOrder, action: ResultAction): Check => ({
  fails: () => action === 'fail' && !order.qualityRemark,
  text: '请填写不通过原因',
})

/** What becomes of the last inspection's reason: a save leaves it, a fail replaces it, all else wipes it. */
export const rejectRemark = ({ qualityRemark }: ChargerOrder, action: ResultAction) =>
  action === 'save' ? {} : { lastAuditRejectRemark: action === 'fail' ? (qualityRemark ?? '') : '' }

/** The whole order, as an action posts it. Only a fail sends the reasons that were given for it. */
export const sentFor = (order: ChargerOrder, action: ResultAction): ChargerOrder => ({
  ...order,
  ...(action !== 'fail' && { qualityRemark: undefined, rejection: undefined }),
  ifSubmit: action !== 'save',
  chpWorkOrderInfo: { ...order.chpWorkOrderInfo, ...rejectRemark(order, action) },
})
