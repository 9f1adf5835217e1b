// Fees that the staff apply for on an order.
import { $api } from '@/shell/http'

export const FeeStatus = { withDrawn: 0, toBeReviewed: 1, approved: 2, auditRejection: 3 } as const

export interface FeeApplyInfo {
  id?: string | null
  feeItemId?: string | null
  feeItemName?: string | null
  feeApplyTime?: string | null
  applyReason?: string | null
}

export interface ListedFee extends FeeApplyInfo {
  auditStatus?: number | null
}

export interface FeeItem {
  id: string
  feeItemName?: string | null
}

export interface FeeLogEntry {
  personName?: string | null
  /** A text such as 提交. */
  operationType?: string | null
  result?: string | null
  insertTime?: string | null
  remark?: string | null
}

const read = async <Data>(action: string, query: Record<string, string>) =>
  (await $api.get<{ data?: Data | null } | null>(action, query))?.data

/** Settles with the changes that are on their way. */
let changed: Promise<unknown> = Promise.resolve()

function change(request: Promise<unknown>) {
  changed = Promise.all([changed, request.catch(() => undefined)])
  return request
}

/** Waits for changes that are on their way: who goes back to his list meanwhile finds them there. */
export async function getFeeApplications(workOrderId: string) {
  await changed
  return read<ListedFee[]>('CostDetail/FeeApplyHis', { workOrderId })
}

/** What a finance order may still claim. */
export const getEnabledFeeItems = async (workOrderId: string) =>
  (await read<FeeItem[]>('CostDetail/GetEnableFeeItem', { workOrderId })) ?? []

export const getFeeApplyDetail = (Id: string) => read<FeeApplyInfo>('CostDetail/getFeeApplyDetail', { Id })

/** Oldest first. */
export const getFeeApplyLog = async (Id: string) =>
  (await read<FeeLogEntry[]>('CostDetail/GetFeeApplyLog', { Id })) ?? []

/** With the `id` of a withdrawn application, that one is filed again. */
export const addFeeApply = (application: FeeApplyInfo & { workOrderId: string }) =>
  change($api.post('CostDetail/AddFeeApply', application))

export const cancelFeeApply = (workOrderId: string, { id, feeItemName }: FeeApplyInfo, Reason: string) =>
  change($api.post('CostDetail/CancelFeeApply', { Id: id, workOrderId, Reason, feeItemName }))

export const deleteFeeApply = ({ id }: FeeApplyInfo) =>
  change($api.get('CostDetail/DeleteFeeApply', { Id: id }))
