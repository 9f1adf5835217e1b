import { useOwnStep } from '@/order/workflow/useOwnStep'

/** Checks on entering a finance screen whether the user may act on the order, with this line's messages. */
export const useVisitStep = (rules: Partial<Parameters<typeof useOwnStep>[0]> = {}) =>
  useOwnStep({ noRight: '权限校验, 无权操作', noOutcome: '权限校验, 无法获取流程节点code', ...rules })
