import type { OrderRecord } from '@/api/install/orderRecord'
import { isUnassigned } from '@/api/workStatus'
import { useOwnStep, type OwnStep } from '@/order/workflow/useOwnStep'
import { text, useQuery } from '@/shell/router/useQuery'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import type { Variant } from './variants'

/** The workflow step that dispatches or accepts the order. The screen closes when the order doesn't wait for that. */
export function useTakenStep({ workOrderInfo: order }: OrderRecord, variant: Variant): OwnStep {
  const { areaOrder, type } = useQuery({ areaOrder: text, type: text })
  const fromArea = !!areaOrder || type === '1'

  const ownStep = useOwnStep({
    decision: variant.name,
    noRight: '权限校验，无权操作',
    noOutcome: variant.noOutcome,
    joinFlag: fromArea ? { key: variant.joinKey, value: 'false' } : undefined,
    joinFailed: {
      actor: failureToast('添加工作流待办人失败,'),
      operator: failureToast('添加工单待办人失败,'),
      step: () => toast(variant.noStep),
    },
  })

  if (order.deleted) ownStep.refuse(variant.closed)
  else if (!isUnassigned(order.workStatus)) ownStep.refuse(variant.notWaiting)
  ownStep.enter(order, order.orderType)
  return ownStep
}
