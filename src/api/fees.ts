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

export const getFeeApplications = (workOrderId: string) =>
  read<ListedFee[]>('CostDetail/FeeApplyHis', { workOrderId })

/** The fee items that can still be applied for on a finance order. */
export const getEnabledFeeItems = async (workOrderId: string) =>
  (await read<FeeItem[]>('CostDetail/GetEnableFeeItem', { workOrderId })) ?? []

export const getFeeApplyDetail = (Id: string) => read<FeeApplyInfo>('CostDetail/getFeeApplyDetail', { Id })

/** Oldest first. */
export const getFeeApplyLog = async (Id: string) =>
  (await read<FeeLogEntry[]>('CostDetail/GetFeeApplyLog', { Id })) ?? []

/** Files a new application, or files a withdrawn one again when its `id` is given. */
export const addFeeApply = (application: FeeApplyInfo & { workOrderId: string }) =>
  $api.post('CostDetail/AddFeeApply', application)

export const cancelFeeApply = (workOrderId: string, { id, feeItemName }: FeeApplyInfo, Reason: string) =>
  $api.post('CostDetail/CancelFeeApply', { Id: id, workOrderId, Reason, feeItemName })

export const deleteFeeApply = ({ id }: FeeApplyInfo) => $api.get('CostDetail/DeleteFeeApply', { Id: id })
