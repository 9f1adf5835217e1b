import { onActivated, onBeforeUnmount, onDeactivated, onMounted, reactive } from 'vue'
import { ApiFailure, failureToast, firstMessage } from '../http/failure'
import { getLoginInfo } from '../session'
import { reportUncaught } from '../util/reportUncaught'
import { waterMark } from './watermark'

type Found<Data> = Data | null | undefined | void

export interface ScreenOptions<Data> {
  /** Gives the record that the screen shows; nothing when the servers don't know it. */
  load?: () => Found<Data> | Promise<Found<Data>>
  /** Called each time a record has arrived; the record is shown without waiting for it. */
  loaded?: (data: Data) => void
  /** The toast after a failed load, completed by the servers' reason; or a callback that reports the failure itself. */
  failed?: string | ((failure: unknown) => unknown)
  /** Load again when a kept screen is shown again: always, or if the function gives true. */
  shownAgain?: boolean | (() => boolean)
  /** Lays the user's watermark over the page while the screen is shown. */
  watermark?: boolean
  /** Works without a login. */
  offline?: boolean
}

/** A screen's record and how its loading stands. Reactive: read its fields where they are used. */
export interface Screen<Data = unknown> {
  /** May be edited in place. A reload that fails or finds nothing leaves it as it is. */
  data: Data | undefined
  readonly loading: boolean
  /** The last load that has ended did not succeed. */
  failed: boolean
  /** Why the load failed, in the servers' words; empty when they say nothing. */
  readonly reason?: string
  reload(): Promise<void>
}

/**
 * Loads a screen's record: waits for the login, loads once, and again when the screen is shown again, if `shownAgain`
 * says so.
 */
export function useScreen<Data>(options: ScreenOptions<Data>): Screen<Data> {
  const { load, loaded, failed, shownAgain = false, watermark, offline } = options
  const screen = reactive({ data: undefined as unknown, loading: true, failed: false, reason: '', reload })
  let newestLoad = 0

  function report(failure: unknown) {
    if (typeof failed === 'string') return failureToast(failed)(failure)
    failed?.(failure)
    if (!(failure instanceof ApiFailure)) reportUncaught(failure)
  }

  async function reload() {
    const thisLoad = ++newestLoad
    screen.loading = true
    try {
      const found = await load?.()
      if (thisLoad !== newestLoad) return
      screen.failed = false
      if (found === undefined || found === null) return
      screen.data = found
      loaded?.(screen.data as Data)
    } catch (failure) {
      report(failure)
      if (thisLoad !== newestLoad) return
      screen.failed = true
      screen.reason = firstMessage(failure)
    } finally {
      if (thisLoad === newestLoad) screen.loading = false
    }
  }

  let shown = true
  let started = false
  let removeWaterMark: (() => void) | undefined

  /** If the login comes while another screen is shown, the load begins when this one is shown again. */
  function show() {
    if (!shown) return
    if (watermark) removeWaterMark ??= waterMark()
    if (started) return
    started = true
    void reload()
  }
  const showOnceLoggedIn = () => (offline ? show() : getLoginInfo(show))

  function hide() {
    shown = false
    removeWaterMark?.()
    removeWaterMark = undefined
  }

  onMounted(showOnceLoggedIn)
  // Vue calls this for the first showing, too, but not if the screen is mounted late into a page that is already shown:
  // the first load is therefore left to `onMounted`.
  onActivated(() => {
    if (shown) return
    shown = true
    if (started && (typeof shownAgain === 'function' ? shownAgain() : shownAgain)) void reload()
    showOnceLoggedIn()
  })
  onDeactivated(hide)
  onBeforeUnmount(hide)

  return screen as Screen<Data>
}
