import { atField, type Check } from '@/shell/screen/checks'
import { lookupCheck } from '@/shell/screen/lookupCheck'
import type { AttachmentSlot } from './useAttachmentRule'

/** The `data-field` of items that lack files, and of a failed lookup's link: a refused submit scrolls to the first. */
export const missingFiles = 'missingFiles'

export const sendWithoutRules = '附件要求获取失败，仍要提交吗？'

/** A check that no files have gone with a former rule since the user's tap: he must see that before anything is sent. */
export const filesKept = (slots: () => AttachmentSlot[]): Check => ({
  fails: () => slots().some((slot) => slot.hasLostFiles()),
  text: '附件要求已更新，请确认附件后重试',
})

/**
 * Checks before a submit: the rules must be known, every item must have enough files, and none may have gone unseen.
 * When the rules can't be had, the user decides whether to send all the same. `blocks` refuses it with this text
 * instead, also after an empty answer of the rule service.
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
    filesKept(slots),
  ])
}
