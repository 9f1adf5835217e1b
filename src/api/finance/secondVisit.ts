import { $api } from '@/shell/http'
import type { Fields, FinanceResource } from './orders'

export type SecondVisitInfo = Fields<{
  id: string
  initiatorName: string
  initiateTime: string
  initiateRemark: string
  submitterName: string
  /** 0 open, 1 confirmed, 2 refused */
  submitStatus: number
  submitTime: string
  submitRemark: string
  rejectReason: string
  resourceList: FinanceResource[]
}>

interface SecondVisitAnswer {
  /** The id of the open record; absent when there is none. */
  id?: string
  workOrderId: string
  /** 0 saves, 1 hands in. */
  submitType: 0 | 1
  submitRemark: string
  resourceList: FinanceResource[]
}

export const getOpenSecondVisit = (workOrderId: string) =>
  $api.get<SecondVisitInfo | null>('FinanceCommon/getSecondVisitUnSubmitInfo', { workOrderId })

export const submitSecondVisit = (answer: SecondVisitAnswer) =>
  $api.post('FinanceCommon/submitSecondVisit', answer)
