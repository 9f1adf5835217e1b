import type { ResourceItem } from '@/api/resource'
import { Stage } from '@/api/vehicle/orders'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { useAttachmentRule } from '@/order/attachments/useAttachmentRule'
import { ofStage } from './record'

export const noRule = '未获取到附件规则，请退出重新进入页面'

/** The vouchers of the service, in the places that the order's rule gives them. */
export function useVouchers(id: string, parameter: object, onRule?: (ruleTypeCode: string | null) => void) {
  const attachments = useAttachmentRule({
    ruleType: 'RTC202211091019',
    sourceType: Stage.service,
    parameter: () => parameter,
    orderId: () => id,
    provider: '1003',
    files: 'move',
    onRule: (ruleTypeCode) => onRule?.(hasRule() ? ruleTypeCode : null),
  })
  const hasRule = (): boolean => !!(attachments.rule?.items.length || attachments.rule?.remark)

  return {
    attachments,
    hasRule,
    checks: attachmentChecks(() => [attachments], { blocks: noRule }),
    load(files?: ResourceItem[] | null) {
      // Only files that name their order move on to another rule.
      for (const file of ofStage(files, Stage.service)) file.workOrderId ??= id
      void attachments.load(files)
    },
    /** Those that a rule has no place for are left out; without a rule all stay as they were. */
    files: () => [...attachments.collect().files, ...(hasRule() ? [] : attachments.unplaced())],
  }
}
