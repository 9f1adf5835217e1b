import { $api } from '@/shell/http'
import type { Operator } from '../operators'
import type { OrderInfo, Returnee, Sparse } from './orders'

/** How an order's documents are handed over and returned. The record is posted back whole. */
export type VhsFileInfo = Sparse<{
  orderInfo: Pick<
    OrderInfo,
    'appCode' | 'requireTime' | 'requirements' | 'appointRemark' | 'mortgageInfoJson'
  >
  receiveMethod: number | string
  returnMethod: number | string
  returnInfo: Returnee
}>

export const getVhsFileInfo = (id: string) =>
  $api.get<VhsFileInfo | null>('CarAgentOrder/GetVhsFileInfo', { id })

type Contact = Sparse<
  Record<'mobile' | 'provinceCode' | 'provinceName' | 'cityCode' | 'cityName' | 'address', string>
>

/** What this service allows for an order. `deliveryType` and `returnType` are its own codes, joined by commas. */
export type DeliveryReturnSettings = Sparse<{
  deliveryType: string
  returnType: string
  returneeInfo: Contact & Sparse<{ name: string }>
  qnHeadquarterInfo: Contact & Sparse<{ linkman: string }>
}>

export const getDeliveryReturnSettings = async (subOrderNo?: string | null) =>
  (
    await $api.get<Sparse<{ data: DeliveryReturnSettings }> | null>(
      `${config.MRT_BASEURL}Settings/getOrderDeliveryReturnSettingsByOrderNo`,
      { subOrderNo },
    )
  )?.data ?? null

/** The `status` of an order's relation. Any other value: there is a related order, but the reply doesn't name it. */
export const Relation = { known: 1, none: 2 } as const

export const getOrderByRelationCode = (workOrderId: string) =>
  $api.get<Sparse<{ status: number; appCode: string; vin: string }> | null>(
    'VehicleOrder/GetOrderByRelationCode',
    { workOrderId },
  )

/** The order that goes with a relay order. */
export const getPostMortgageInfo = (workOrderId: string) =>
  $api.get<Sparse<{ relatedAppCode: string; vinNumber: string }> | null>('VehicleOrder/GetPostMortgageInfo', {
    workOrderId,
  })

/** Somebody who has a part in an order; a record without fields stands for nobody. */
export type Operating = Sparse<Record<'workOrderId' | 'appCode' | 'operId' | 'operCode' | 'operName', string>>

export const TakeType = { dispatch: 0, accept: 1 } as const

export const carAgentDistribute = (body: {
  type: number
  workOrderId: string
  receiveInfo: VhsFileInfo
  operatingInfo: Operating
  receivePersonInfo: Operating
}) => $api.post<unknown>('CarAgentOrder/CarAgentDistribute', body)

export const reassignOrder = (
  step: { workflowItemCode: string; targetEntityId: string; orignActorId?: string | null },
  { id, name, loginName }: Operator,
  reason: string,
) =>
  $api.post<unknown>('CarAgentOrder/OrderReassignment', {
    ...step,
    agentUserId: id,
    agentName: name,
    agentLoginName: loginName,
    reason,
  })

export const makeAppointment = (workOrderId: string, receiveInfo: VhsFileInfo) =>
  $api.post<unknown>('CarAgentOrder/MakeAppointment', { workOrderId, receiveInfo })
