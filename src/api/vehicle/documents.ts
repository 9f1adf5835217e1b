import { $api } from '@/shell/http'
import type { ResourceItem } from '../resource'
import type { Documents, Parcel, Place, Sparse } from './orders'

/** A document that the policy of a place asks for; it is posted back whole. */
export type PolicyFile = Sparse<{ fileName: string }>

/** `usePolicy`: 1 when a policy lists the documents, 0 when none applies. */
export const getPolicyFileList = (
  workOrderId: string,
  { proCode, proName, ...rest }: Place,
  isOnRecord: boolean,
) =>
  $api.post<Sparse<{ usePolicy: number; files: PolicyFile[] }> | null>('CarAgentOrder/GetPolicyFileList', {
    workOrderId,
    provinceCode: proCode,
    provinceName: proName,
    ...rest,
    isOnRecord,
  })

export const ReceiptType = { save: 0, submit: 1 } as const

export type ReceiptEntries = Pick<Documents, 'isCollectedFile' | 'collectedTime' | 'missingMaterialList'> & {
  receiveFile: ResourceItem[]
  selectedFile: PolicyFile[]
}

export const fileReceive = (type: number, workOrderId: string, entries: ReceiptEntries) =>
  $api.post<unknown>('CarAgentOrder/FileReceive', { type, workOrderId, ...entries })

export type ReturnEntries = Pick<Documents, 'actualReturnMethod' | 'returnTime'> & {
  actualReturnDetail: Parcel
}

/** Records that the documents of one order, or of several, were given back. */
export const fileReturn = (
  workOrderId: string | string[],
  entries: ReturnEntries,
  receiveFile: ResourceItem[],
) =>
  $api.post<unknown>(Array.isArray(workOrderId) ? 'CarAgentOrder/BatchReturn' : 'CarAgentOrder/FileReturn', {
    workOrderId,
    ...entries,
    receiveFile,
  })
