import { getCurrentScope, onActivated, onDeactivated, onScopeDispose, getCurrentInstance } from 'vue'
import { wentBack } from '../router/navigation'
import { reporting } from '../util/reportUncaught'

interface PollOptions {
  /** Poll at once, not only after the first interval. */
  firstNow?: boolean
  /** Give up after this many polls. */
  max?: number
  gaveUp?: () => void
  /** Go on while another screen covers this one, until the user steps back from this one. */
  whileCovered?: boolean
  /** Go on wherever the user goes, for as long as the screen is kept. */
  whileKept?: boolean
}

/**
 * Calls `poll` again and again until it gives true. Each call waits for the one before, and one that fails counts as
 * "not yet". Called in set-up, the polling ends with its screen and pauses while another screen is shown; elsewhere
 * only `stop` ends it.
 */
export function usePoll(poll: () => unknown, interval: number, options: PollOptions = {}) {
  const { firstNow, max = Infinity, gaveUp, whileCovered, whileKept } = options
  let run = 0
  let running = false
  let timer: ReturnType<typeof setTimeout> | undefined

  function stop() {
    run++
    running = false
    clearTimeout(timer)
  }

  function start() {
    stop()
    running = true
    const own = run
    let asked = 0
    const next = async () => {
      asked++
      const done = await Promise.resolve()
        .then(poll)
        .catch(() => false)
      if (own !== run) return
      if (done !== true && asked < max) return void (timer = setTimeout(next, interval))
      stop()
      if (done !== true) gaveUp?.()
    }
    if (firstNow) void next()
    else timer = setTimeout(next, interval)
  }

  if (getCurrentScope()) onScopeDispose(stop)
  if (getCurrentInstance() && !whileKept) {
    let resting = false
    onDeactivated(() => {
      if (whileCovered && !wentBack()) return
      resting = running
      stop()
    })
    onActivated(() => {
      if (resting) start()
      resting = false
    })
  }
  return { start, stop, isRunning: () => running }
}

/** Does something once, later, unless the screen has been left by then. */
export function useTimeout(act: () => void, delay: number, { whileCovered = false } = {}) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = () => clearTimeout(timer)
  const start = () => {
    stop()
    timer = setTimeout(reporting(act), delay)
  }
  if (getCurrentScope()) onScopeDispose(stop)
  if (getCurrentInstance() && !whileCovered) onDeactivated(stop)
  return { start, stop }
}
