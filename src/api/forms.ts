import { $api } from '@/shell/http'

/** Which published form an operation uses, and which view of it. */
export interface FormCodes {
  formCode?: string | null
  labelCode?: string | null
}

export interface FormQuery {
  orderType?: string
  operationCode?: string
  subjectCode?: string
}

/** The answers of a published form, as orders carry them. */
export interface DynamicFormData {
  data: { controlsData: unknown }
  formCode: string
}

export const getFormCodes = (query: FormQuery) =>
  $api.get<FormCodes | null>('GeneralOrderForm/GetFormCode', { ...query })
