import { $api } from '@/shell/http'

export interface InvoiceApplication {
  carUserTel: string | null
  workOrderId?: string
  appCode?: string
}

export interface InvoiceLogEntry {
  createdAt?: string | null
  /** 0 running, 1 succeeded, 2 failed */
  result?: number | null
  remark?: string | null
  applyPhone?: string | null
}

export const getInvoiceLog = (workOrderId?: string) =>
  $api.get<InvoiceLogEntry[] | null>('ChargerOrder/GetOrderInvoiceLog', { workOrderId })

export const getOwnerPhone = (workOrderId?: string) =>
  $api.get<{ carUserTel?: string | null } | null>('ChargerOrder/GetCarUserTel', { workOrderId })

/** `data` is a text for the user. */
export const applyForInvoice = (application: InvoiceApplication) =>
  $api.post<{ data?: string | null } | null>('ChargerOrder/WorkOrderApplyInvoicing', application)
