import type { OrderRecord, ServiceInfo } from '@/api/install/orderRecord'
import { partnerTypes } from '../../orderTypes'

/** The construction teams by `privoder`: the client's own, and ours. */
export const teams = [
  { value: 1, text: '客户' },
  { value: 0, text: config.QNINFOS_BRANDNAME },
]

/** `serviceType` for "集中处理": 6 means many cars at one place. */
export const centralChoices = [
  { value: 4, text: '否' },
  { value: 6, text: '是' },
]

export const centralText = (serviceType?: number | null) =>
  centralChoices.find(({ value }) => value === serviceType)?.text

export const areas = ['市区', '县城', '区域'].map((text, place) => ({ text, value: place + 1 }))

const flags: Record<number, [central: number, doorToDoor: number]> = { 4: [0, 0], 5: [0, 1], 6: [1, 0] }

/** The order keeps the service type in three fields, which must agree. */
export function setServiceType(service: ServiceInfo, serviceType?: number | null): void {
  const [ifCentralized, ifDoortoDoor] = flags[serviceType ?? -1] ?? [null, null]
  service.serviceType = serviceType
  service.ifCentralized = ifCentralized
  service.ifDoortoDoor = ifDoortoDoor
}

/** The team can't be changed once the customer has been asked for the fee, and never on partners' orders. */
export const isTeamFixed = ({ workFeeInfo, workOrderInfo }: OrderRecord) =>
  (!!workFeeInfo && workFeeInfo.payStatus !== 0) || partnerTypes.includes(workOrderInfo.orderType)

export const isWholeAccount = (code?: string | null) => (code?.length ?? 0) >= 10

export const isTeamComplete = ({ privoder, serviceName, serviceCode }: ServiceInfo) =>
  !!serviceName && (privoder === 1 || (privoder === 0 && isWholeAccount(serviceCode)))
