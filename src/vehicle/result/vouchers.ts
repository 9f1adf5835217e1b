import { Stage } from '@/api/vehicle/orders'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { useAttachmentRule } from '@/order/attachments/useAttachmentRule'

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
    onRule,
  })
  const hasPlaces = () => !!attachments.rule?.items.length

  return {
    attachments,
    hasPlaces,
    checks: attachmentChecks(() => [attachments], { blocks: noRule }),
    /** Those that the rule has no place for are left out; where it has no places at all, they stay as they were. */
    files: () => (hasPlaces() ? attachments.collect().files : attachments.files),
  }
}
