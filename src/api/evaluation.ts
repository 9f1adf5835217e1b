import { $api } from '@/shell/http'

export interface OrderEvaluateInfo {
  evaluateLevel: string
  evaluateRemark: string
}

export const addEvaluation = (workOrderId: string, evaluation: OrderEvaluateInfo) =>
  $api.post('OrderEvaluate/AddOrderEvaluateInfo', { ...evaluation, ifCommonMessage: 1, workOrderId })
