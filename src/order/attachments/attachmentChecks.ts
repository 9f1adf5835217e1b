import { atField, type Check } from '@/shell/screen/checks'
import { lookupCheck } from '@/shell/screen/lookupCheck'
import type { AttachmentSlot } from './useAttachmentRule'

/** The `data-field` of items that lack files, and of a failed lookup's link: a refused submit scrolls to the first. */
export const missingFiles = 'missingFiles'

/**
 * Checks before a submit: the rules must be known, and every item must have enough files. When the rules can't be had,
 * the user decides whether to send all the same. `blocks` refuses it with this text instead, also after an empty answer
 * of the rule service.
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
      question: '附件要求获取失败，仍要提交吗？',
      blocks,
    }),
    { fails: shortage, text: shortage },
  ])
}
