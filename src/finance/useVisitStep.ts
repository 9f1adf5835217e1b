import { useOwnStep } from '@/order/workflow/useOwnStep'

/** The right check at the entry of a finance screen, in this line's words. */
export const useVisitStep = (rules: Partial<Parameters<typeof useOwnStep>[0]> = {}) =>
  useOwnStep({ noRight: '权限校验, 无权操作', noOutcome: '权限校验, 无法获取流程节点code', ...rules })
