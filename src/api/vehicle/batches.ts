import { $api } from '@/shell/http'
import type { BatchOrder } from './feedback'
import type { Sparse } from './orders'

export type OwnOrder = BatchOrder &
  Sparse<Record<'customerName' | 'vinNumber' | 'userName' | 'mortgagee', string>>

export interface OwnOrderQuery {
  /** 0 open, 1 finished */
  doneType: number
  workStatusList: number[]
  appointStatus?: number[]
  returnState?: number
  orderType?: string
}

export async function getCurrentUserOrders(query: OwnOrderQuery, pageIndex: number, text: string) {
  const reply = await $api.post<Sparse<{ data: OwnOrder[] }> | null>('VehicleOrder/GetCurrentUserOrder', {
    ...query,
    plateorVinNumberorCarUser: text || null,
    paging: { pageIndex, pageSize: 5, noCount: true },
  })
  return reply?.data ?? []
}

/** The people who can agree to a new date for all these orders. Refused when the orders can't be moved together. */
export const checkBatchRescheduling = async (workOrderIds: string[]) =>
  (await $api.post<string[] | null>('VehicleOrder/CheckBatchRescheduling', { workOrderIds })) ?? []
