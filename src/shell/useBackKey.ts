import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'
import { pageFunction } from './bridge'
import { wentBack } from './navigation'

/** The screens that answer the phone's back button, the one in charge last. */
const owners: { handler: () => void; release?: () => void }[] = []

function hand(): void {
  const owner = owners[owners.length - 1]
  if (owner) owner.release = pageFunction('getBackAction', () => owner.handler(), 'stay')
}

/**
 * Answers the phone's back button from this screen's first showing on, also while a screen without a handler of
 * its own lies on top. Leaving the screen backwards, or for good, gives the button back to whoever had it.
 */
export function useBackKey(handler: () => void): void {
  const owner: (typeof owners)[number] = { handler }

  const claim = () => {
    giveBack()
    owners.push(owner)
    hand()
  }
  const giveBack = () => {
    const place = owners.indexOf(owner)
    if (place < 0) return
    owners.splice(place, 1)
    owner.release?.()
    hand()
  }

  onMounted(claim)
  onActivated(claim)
  onDeactivated(() => wentBack() && giveBack())
  onBeforeUnmount(giveBack)
}
