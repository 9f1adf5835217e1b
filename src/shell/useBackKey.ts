import { onActivated, onBeforeUnmount, onDeactivated, onMounted, onScopeDispose, watch, type Ref } from 'vue'
import { pageFunction } from './bridge'
import { wentBack } from './navigation'
import { toast } from './notice'

interface Owner {
  handler: () => void
  release?: () => void
}

/** Who answers the phone's back button: screens, and for a while what lies over them; the one in charge last. */
const owners: Owner[] = []

function hand(): void {
  const owner = owners[owners.length - 1]
  if (owner) owner.release = pageFunction('getBackAction', () => owner.handler(), 'stay')
}

function giveBack(owner: Owner): void {
  const place = owners.indexOf(owner)
  if (place < 0) return
  owners.splice(place, 1)
  owner.release?.()
  hand()
}

function claim(owner: Owner): void {
  giveBack(owner)
  owners.push(owner)
  hand()
}

/**
 * Answers the phone's back button from this screen's first showing on, also while a screen without a handler of
 * its own lies on top. Leaving the screen backwards, or for good, gives the button back to whoever had it.
 */
export function useBackKey(handler: () => void): void {
  const owner: Owner = { handler }
  onMounted(() => claim(owner))
  onActivated(() => claim(owner))
  onDeactivated(() => wentBack() && giveBack(owner))
  onBeforeUnmount(() => giveBack(owner))
}

/** The back button closes an open sheet and leaves the screen under it alone. */
export function useSheetBack(show: Ref<boolean>): void {
  const owner: Owner = { handler: () => (show.value = false) }
  watch(show, (shown) => (shown ? claim(owner) : giveBack(owner)), { immediate: true })
  onScopeDispose(() => giveBack(owner))
}

/** Requests that belong together: nobody leaves the page between two of them. */
export async function undivided<Answer>(send: () => Promise<Answer>): Promise<Answer> {
  const owner: Owner = { handler: () => toast('正在处理，请稍候') }
  claim(owner)
  try {
    return await send()
  } finally {
    giveBack(owner)
  }
}
