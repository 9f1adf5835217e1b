import { Provider } from '@/api/providers'
import { useAttachmentRule } from '@/order/attachments/useAttachmentRule'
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
