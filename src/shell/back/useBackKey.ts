import { onActivated, onBeforeUnmount, onDeactivated, onMounted, ref, watch, type Ref } from 'vue'
import type { BackKeyName } from './names'
import { addOverlay, topOverlay } from './overlays'
import { pageFunction } from '../bridge'
import { confirmDialog, toast } from '../notice'
import { wentBack } from '../router/navigation'

interface Owner {
  name: BackKeyName
  handler: () => unknown
}

/** The back handlers in force, the newest last; only the last one is offered to the phone. */
let owners: Owner[] = []
let withdraw: (() => void) | undefined

function setOwners(next: Owner[]): void {
  owners = next
  withdraw?.()
  const owner = owners[owners.length - 1]
  withdraw = owner && pageFunction(owner.name, () => void (topOverlay()?.onBack ?? owner.handler)(), 'stay')
}

/**
 * Calls `handler` when the user presses the phone's back button; an open sheet or viewer, or a running request, takes
 * the press first. Only for screens on which the phone calls the page function `name`: on all others the phone itself
 * steps back or closes the page.
 *
 * `getBackAction` stays in force while a screen without a handler lies on top, until the user steps back from the
 * screen that set it. The other names act only while their screen is shown.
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

/** On a screen with `useBackKey`, the back button closes this sheet first. */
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

/** Tells the user who steps back that a running request has to end first. */
export const tellBusy = () => toast('正在处理，请稍候')

/** After the save of a step back has failed: whether the user leaves all the same. */
export const agreesToLose = () =>
  confirmDialog({ title: '提示', message: '内容尚未保存，离开后可能丢失，确认离开？', confirm: '离开' })

/**
 * For requests that belong together: on a screen with `useBackKey`, the back button only shows a notice until `send`
 * has ended.
 */
export async function blockingBack<Answer>(send: () => Promise<Answer>): Promise<Answer> {
  const remove = addOverlay(tellBusy)
  try {
    return await send()
  } finally {
    remove()
  }
}
