import { confirmDialog } from '../notice'
import type { Check } from './checks'
import { stopped, useStopIfLeft } from './useAction'

interface Lookup {
  /** Waits for a lookup that still runs, and tells whether it has failed. */
  hasFailed: () => Promise<boolean>
  retry: () => Promise<unknown>
  /** Asks whether to send all the same. */
  question: string
  /** Shown in place of the question, on a screen that must not send without the lookup's answer. */
  blocks?: string
}

/**
 * A check for a lookup that says what the user has to fill in. If the lookup has failed, it is repeated once; if it
 * fails again, the user decides whether to send all the same, so that he neither skips something unawares nor is stuck.
 * A no ends the action without a notice. Call this in set-up, since the question needs the screen; with `blocks`, which
 * asks none, it may also be called elsewhere.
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
