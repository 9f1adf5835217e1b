import { atField, type Check } from '@/shell/screen/checks'
import { lookupCheck } from '@/shell/screen/lookupCheck'
import type { AttachmentSlot } from './useAttachmentRule'

/** The `data-field` of whatever lacks files. */
export const missingFiles = 'missingFiles'

export const sendWithoutRules = '附件要求获取失败，仍要提交吗？'

/**
 * Before a submit: the rules must be known, and no item may have too few files. `blocks` is said on a screen that
 * must not send without rules; there an empty answer of the rule service counts as none, too.
 */
export function attachmentChecks(
  slots: () => AttachmentSlot[],
  { blocks }: { blocks?: string } = {},
): Check[] {
  const isUnknown = ({ state }: AttachmentSlot) => (blocks ? state !== 'known' : state === 'failed')
  const shortage = () =>
    slots()
      .map((slot) => slot.collect().wrong)
      .find(Boolean) ?? ''
  return atField(missingFiles, [
    lookupCheck({
      async hasFailed() {
        for (const slot of slots()) await slot.settled()
        return slots().some(isUnknown)
      },
      async retry() {
        for (const slot of slots().filter(isUnknown)) await slot.retry()
      },
      question: sendWithoutRules,
      blocks,
    }),
    { fails: shortage, text: shortage },
  ])
}
