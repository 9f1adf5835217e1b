import { onActivated, onBeforeUnmount, onDeactivated, onMounted, onScopeDispose, watch, type Ref } from 'vue'
import { claim, giveBack, type BackOwner } from './backOwners'
import { wentBack } from '../router/navigation'
import { toast } from '../notice'

/**
 * Answers the phone's back button from this screen's first showing on, also while a screen without a handler of
 * its own lies on top. Leaving the screen backwards, or for good, gives the button back to whoever had it.
 */
export function useBackKey(handler: () => void): void {
  const owner: BackOwner = { handler }
  onMounted(() => claim(owner))
  onActivated(() => claim(owner))
  onDeactivated(() => wentBack() && giveBack(owner))
  onBeforeUnmount(() => giveBack(owner))
}

/** The back button closes what lies open over the screen, and leaves the screen alone. */
export function useSheetBack(show: Ref<boolean | undefined>): void {
  const owner: BackOwner = { handler: () => (show.value = false) }
  watch(show, (shown) => (shown ? claim(owner) : giveBack(owner)), { immediate: true })
  onScopeDispose(() => giveBack(owner))
}

/** Requests that belong together: nobody leaves the page between two of them. */
export async function blockingBack<Answer>(send: () => Promise<Answer>): Promise<Answer> {
  const owner: BackOwner = { handler: () => toast('正在处理，请稍候') }
  claim(owner)
  try {
    return await send()
  } finally {
    giveBack(owner)
  }
}
