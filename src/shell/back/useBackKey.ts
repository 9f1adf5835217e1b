import { onActivated, onBeforeUnmount, onDeactivated, onMounted, ref, watch, type Ref } from 'vue'
import type { BackKeyName } from './names'
import { addOverlay, topOverlay } from './overlays'
import { pageFunction } from '../bridge'
import { toast } from '../notice'
import { wentBack } from '../router/navigation'

interface Owner {
  name: BackKeyName
  handler: () => unknown
}

/** The screens that answer the back button; only the last one's function is offered to the phone. */
let owners: Owner[] = []
let withdraw: (() => void) | undefined

function setOwners(next: Owner[]): void {
  owners = next
  withdraw?.()
  const owner = owners[owners.length - 1]
  withdraw = owner && pageFunction(owner.name, () => void (topOverlay()?.onBack ?? owner.handler)(), 'stay')
}

/**
 * Answers the phone's back button under the name that the phone calls on this screen; open sheets, viewers and
 * running requests have their turn first. Only for screens on which the phone asks: elsewhere it steps back or
 * closes the page by itself.
 *
 * `getBackAction` stays in force while a screen without a handler of its own lies on top, until its screen is left
 * backwards. The other names act only while their screen is shown.
 */
export function useBackKey(handler: () => unknown, name: BackKeyName = 'getBackAction'): void {
  const owner = { name, handler }
  const others = () => owners.filter((one) => one !== owner)
  const claim = () => setOwners([...others(), owner])
  const release = () => setOwners(others())

  onMounted(claim)
  onActivated(claim)
  onDeactivated(() => {
    if (name !== 'getBackAction' || wentBack()) release()
  })
  onBeforeUnmount(release)
}

/** Where a screen answers the back button, the button closes this sheet first. */
export function useSheetBack(show: Ref<boolean | undefined>): void {
  const covered = ref(false)
  onActivated(() => (covered.value = false))
  onDeactivated(() => (covered.value = true))
  watch(
    () => !!show.value && !covered.value,
    (inSight, _, onCleanup) => {
      if (inSight) onCleanup(addOverlay(() => (show.value = false)))
    },
    { immediate: true },
  )
}

/** Answers a step back that has to wait. */
export const tellBusy = () => toast('正在处理，请稍候')

/** Where a screen answers the back button, the button waits for these requests, which belong together. */
export async function blockingBack<Answer>(send: () => Promise<Answer>): Promise<Answer> {
  const remove = addOverlay(tellBusy)
  try {
    return await send()
  } finally {
    remove()
  }
}
