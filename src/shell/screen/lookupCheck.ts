import { confirmDialog } from '../notice'
import type { Check } from './checks'
import { stopped, useStopIfLeft } from './useAction'

interface Lookup {
  /** Waits for a lookup that still runs, and tells whether it has failed. */
  hasFailed: () => Promise<boolean>
  retry: () => Promise<unknown>
  /** Asks whether to send all the same. */
  question: string
  /** Said in place of the question, on a screen that must not send without the answer. */
  blocks?: string
}

/**
 * For a lookup that tells what is required of the user. After a failure it is tried once more; when that fails too,
 * the user decides, so that he neither skips something unawares nor is stuck. His no ends the action without a word.
 * Made in set-up, unless it blocks: then it never asks, and needs no screen for that.
 */
export function lookupCheck({ hasFailed, retry, question, blocks }: Lookup): Check {
  const stopIfLeft = useStopIfLeft()
  async function fails() {
    if (!(await hasFailed())) return false
    await retry()
    if (!(await hasFailed())) return false
    if (blocks) return true
    stopIfLeft()
    if (await confirmDialog({ message: question })) return false
    throw stopped
  }
  return { fails, text: blocks ?? '' }
}
