import { Provider } from '@/api/providers'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { useAttachmentRule, type AttachmentSlot } from '@/order/attachments/useAttachmentRule'
import type { Stage } from './codes'

type Options = Pick<Parameters<typeof useAttachmentRule>[0], 'parameter' | 'orderId' | 'onRule'>

/** The files that the attachment rules require at one stage of an order. */
export const useStageFiles = ({ ruleType, sourceType }: Stage, options: Options) =>
  useAttachmentRule({
    ruleType,
    sourceType,
    provider: Provider.charging,
    needsAnswer: true,
    delay: 1000,
    ...options,
  })

/** The checks of these files before a submit, which has to wait until their rules are known. */
export const stageFileChecks = (slots: () => AttachmentSlot[]) =>
  attachmentChecks(slots, { blocks: '获取服务要求规则信息失败' })
