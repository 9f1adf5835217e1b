import type { OrderRecord, ServiceInfo } from '@/api/install/orderRecord'
import type { ResourceItem } from '@/api/resource'
import { partnerTypes } from '../../orderTypes'

/** The construction teams, as the form calls them. */
export const teams = [
  { value: 1, text: '客户' },
  { value: 0, text: config.QNINFOS_BRANDNAME },
]

/** 6: many cars at one place. */
export const centralChoices = [
  { value: 4, text: '否' },
  { value: 6, text: '是' },
]

export const centralText = (serviceType?: number | null) =>
  centralChoices.find(({ value }) => value === serviceType)?.text

export const areas = ['市区', '县城', '区域'].map((text, place) => ({ text, value: place + 1 }))

const flags: Record<number, [central: number, doorToDoor: number]> = { 4: [0, 0], 5: [0, 1], 6: [1, 0] }

/** The same fact stands in three fields. */
export function setServiceType(service: ServiceInfo, serviceType?: number | null): void {
  const [ifCentralized, ifDoortoDoor] = flags[serviceType ?? -1] ?? [null, null]
  Object.assign(service, { serviceType, ifCentralized, ifDoortoDoor })
}

/** Once the customer has been asked for money the team stays; partners' orders never change theirs. */
export const isTeamFixed = ({ workFeeInfo, workOrderInfo }: OrderRecord) =>
  (!!workFeeInfo && workFeeInfo.payStatus !== 0) || partnerTypes.includes(workOrderInfo.orderType)

export const isWholeAccount = (code?: string | null) => (code?.length ?? 0) >= 10

export const isTeamComplete = ({ privoder, serviceName, serviceCode }: ServiceInfo) =>
  !!serviceName && (privoder === 1 || (privoder === 0 && isWholeAccount(serviceCode)))

const rowsOf = ({ workGoodsInfo }: OrderRecord) =>
  (workGoodsInfo ?? []).flatMap(({ workGoodsDetail }) => workGoodsDetail ?? [])

const photoLists = (order: OrderRecord): { workResourceInfo?: ResourceItem[] | null }[] => [
  order,
  ...rowsOf(order),
]

/** What another team can't take over: who does the work, and photos that were asked of this team alone. */
export interface TeamPolicy {
  loses(order: OrderRecord, rulesForEveryTeam: boolean): boolean
  clear(order: OrderRecord): void
  question: string
}

export const personAndPhotos: TeamPolicy = {
  loses: (order, rulesForEveryTeam) =>
    !!order.workServiceInfo?.serviceName ||
    (!rulesForEveryTeam && photoLists(order).some(({ workResourceInfo }) => workResourceInfo?.length)),
  clear(order) {
    Object.assign(order.workServiceInfo ?? {}, { serviceName: null, serviceCode: null })
    for (const owner of photoLists(order)) owner.workResourceInfo = []
  },
  question: '变更后将清空施工人员、附件信息，确认变更？',
}

const noWarehouse = { warehouseId: null, warehouseName: null }
const noCode = { materialNo: null, actualMaterialId: null, actualMaterialName: null, ...noWarehouse }

/** Where devices come from the team's own warehouse. */
export const warehouseAndCodes: TeamPolicy = {
  loses: (order, rulesForEveryTeam) =>
    personAndPhotos.loses(order, rulesForEveryTeam) ||
    !!order.workOrderInfo.warehouseId ||
    rowsOf(order).some(({ materialNo }) => materialNo),
  clear(order) {
    personAndPhotos.clear(order)
    Object.assign(order.workOrderInfo, noWarehouse)
    for (const row of rowsOf(order)) Object.assign(row, noCode)
  },
  question: '变更后将清空施工人员、附件信息、仓库信息、编码信息，确认变更？',
}
