import { onActivated, onBeforeUnmount, onDeactivated, onMounted, readonly, ref, type Ref } from 'vue'
import { useEventListener } from '@vueuse/core'
import { ApiFailure, firstMessage } from '../http/failure'
import { getLoginInfo } from '../session'
import { reportUncaught } from '../util/reportUncaught'
import { removeWaterMark, waterMark } from './watermark'

interface ScreenOptions {
  /** Fetches what the screen shows; a rejected promise marks the screen as failed. */
  load?: () => unknown
  /** Load again when a kept screen is shown again: always, or when the test agrees. */
  shownAgain?: boolean | (() => boolean)
  /** Lays the user's watermark over the page while the screen is shown. */
  watermark?: boolean
  /** Works without a login. */
  offline?: boolean
}

export interface Screen {
  loading: Readonly<Ref<boolean>>
  failed: Readonly<Ref<boolean>>
  /** Why it failed, in the server's words; empty when it says nothing. */
  reason: Readonly<Ref<string>>
  reload(): Promise<void>
}

/** The life of a full page: wait for the login, load once, load again when shown again if it wants to. */
export function useScreen({ load, shownAgain = false, watermark, offline }: ScreenOptions): Screen {
  const loading = ref(true)
  const failed = ref(false)
  const reason = ref('')
  let present = true
  let loads = 0

  async function reload() {
    const own = ++loads
    loading.value = true
    failed.value = false
    try {
      await load?.()
    } catch (error) {
      if (own === loads) {
        failed.value = true
        reason.value = firstMessage(error)
      }
      if (!(error instanceof ApiFailure)) reportUncaught(error)
    } finally {
      if (own === loads) loading.value = false
    }
  }

  const draw = () => watermark && getLoginInfo(() => present && waterMark())
  // A login that comes while the screen is covered starts it when it is shown again.
  let started = false
  const start = () => {
    if (!present || started) return
    started = true
    void reload()
  }

  onMounted(() => {
    if (offline) start()
    else getLoginInfo(start)
    draw()
  })
  // Also called for the first showing, unless the screen has come late into a page that was shown already.
  onActivated(() => {
    if (present) return
    present = true
    draw()
    if (!started) getLoginInfo(start)
    else if (typeof shownAgain === 'function' ? shownAgain() : shownAgain) void reload()
  })
  const leave = () => {
    present = false
    if (watermark) removeWaterMark()
  }
  onDeactivated(leave)
  onBeforeUnmount(leave)
  if (watermark) useEventListener(window, 'resize', () => present && waterMark())

  return { loading: readonly(loading), failed: readonly(failed), reason: readonly(reason), reload }
}
