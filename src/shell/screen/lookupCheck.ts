import { confirmDialog } from '../notice'
import type { Check } from './checks'
import { stopped, useStopIfLeft } from './useAction'

interface Lookup {
  /** Waits for a lookup that still runs, and tells whether it has failed. */
  hasFailed: () => Promise<boolean>
  retry: () => Promise<unknown>
  /** Asks whether to send all the same. */
  question?: string
  /** The notice on a screen that must not send without the lookup's answer. */
  blocks?: string
}

/**
 * A check for a lookup that says what the user has to fill in. If the lookup has failed, it is repeated once. If it
 * fails again, the user's entries go out as they are, unless the screen `blocks` that or has a `question`: a no ends
 * the action without a notice. Call this in set-up, since a question needs the screen; without one it may also be
 * called elsewhere.
 */
export function lookupCheck({ hasFailed, retry, question, blocks }: Lookup): Check {
  const stopIfLeft = useStopIfLeft()
  async function fails() {
    if (!(await hasFailed())) return false
    await retry()
    if (!(await hasFailed())) return false
    if (blocks || !question) return !!blocks
    stopIfLeft()
    if (await confirmDialog({ message: question })) return false
    throw stopped
  }
  return { fails, text: blocks ?? '' }
}
