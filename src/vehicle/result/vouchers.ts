import { Stage } from '@/api/vehicle/orders'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { useAttachmentRule } from '@/order/attachments/useAttachmentRule'

export const noRule = '未获取到附件规则，请退出重新进入页面'

/** The vouchers of the service, each under an item of the order's attachment rule. */
export function useVouchers(id: string, parameter: object, onRule?: (ruleTypeCode: string | null) => void) {
  const attachments = useAttachmentRule({
    ruleType: 'RTC202211091019',
    sourceType: Stage.service,
    parameter: () => parameter,
    orderId: () => id,
    provider: '1003',
    files: 'move',
    onRule,
  })
  const hasPlaces = () => !!attachments.rule?.items.length

  return {
    attachments,
    hasPlaces,
    checks: attachmentChecks(() => [attachments], { blocks: noRule }),
    /** Files for which the rule has no item are left out. If it has no items at all, all files stay as they were. */
    files: () => (hasPlaces() ? attachments.collect().files : attachments.files),
  }
}
