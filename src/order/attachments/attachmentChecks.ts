import { atField, type Check } from '@/shell/screen/checks'
import { lookupCheck } from '@/shell/screen/lookupCheck'
import type { AttachmentSlot } from './useAttachmentRule'

/** The `data-field` of items that lack files, and of a failed lookup's link: a refused submit scrolls to the first. */
export const missingFiles = 'missingFiles'

/**
 * Checks before a submit: every item must have enough files. Rules that could not be read are asked for once more,
 * since some photos can't be taken later; if they can't be had, the former ones hold. `blocks` refuses the submit with
 * this text instead, also after an empty answer of the rule service.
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
      blocks,
    }),
    { fails: shortage, text: shortage },
  ])
}
