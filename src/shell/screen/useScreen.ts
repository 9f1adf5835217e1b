import { onActivated, onBeforeUnmount, onDeactivated, onMounted, reactive } from 'vue'
import { ApiFailure, failureToast, firstMessage } from '../http/failure'
import { getLoginInfo } from '../session'
import { reportUncaught } from '../util/reportUncaught'
import { waterMark } from './watermark'

type Found<Data> = Data | null | undefined | void

export interface ScreenOptions<Data> {
  /** Gives the record that the screen shows; nothing when the servers don't know it. */
  load?: () => Found<Data> | Promise<Found<Data>>
  /** What follows each time a record has arrived, without holding up its showing. */
  loaded?: (data: Data) => void
  /** A toast for a failed load: the context in front of the server's reason, or a handler of its own. */
  failed?: string | ((failure: unknown) => unknown)
  /** Load again when a kept screen is shown again: always, or when the test agrees. */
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
  readonly failed: boolean
  /** Why the load failed, in the server's words; empty when it says nothing. */
  readonly reason?: string
  reload(): Promise<void>
}

/** The life of a screen: wait for the login, load once, load again when shown again if it wants to. */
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

  /** A login that comes while the screen is covered starts it when it is shown again. */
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
  // Also called for the first showing, unless the screen has come late into a page that was shown already.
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
