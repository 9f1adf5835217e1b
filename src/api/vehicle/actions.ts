import { $api } from '@/shell/http'
import type { Sparse } from './orders'

/**
 * For a commercial vehicle with a trailer: the VINs of the other orders of the same application. The servers refuse a
 * user who may not take the order; `userId` is empty while nobody is named.
 */
export const checkCommercialVehicle = async (workOrderId: string, userId: string) =>
  (
    await $api.get<Sparse<{ data: string[] }> | null>('CarAgentOrder/CheckCommercialVehicle', {
      workOrderId,
      userId,
    })
  )?.data ?? []

/** The toll-tag order that belongs to an errand. */
export const findTollTagOrder = async (workOrderId: string) =>
  (await $api.get<Sparse<{ data: string }> | null>('CarAgentOrder/SeekETCOrderId', { workOrderId }))?.data

/** Takes a result back from the quality check. */
export const withdrawResult = (targetEntityId: string, workflowItemCode: string, remark: string) =>
  $api.post<unknown>('CarAgentOrder/WithdrawRecord', { workflowItemCode, targetEntityId, remark })

/** The `receiveType` of a parcel. */
export const ParcelWay = { fromCustomer: 1, toCustomer: 2 } as const

export type TraceEntry = Sparse<{ content: string; time: string }>

/** The stations of a parcel, latest first; nothing when the courier doesn't know it. */
export async function traceParcel(workOrderId: string, receiveType: number) {
  const reply = await $api.post<Sparse<{ resultData: Sparse<{ data: TraceEntry[] }> }> | null>(
    'CarAgentOrder/ExpressManagement',
    { workOrderId, receiveType },
  )
  return reply?.resultData ? (reply.resultData.data ?? []) : undefined
}
