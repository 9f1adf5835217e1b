import { ref } from 'vue'
import { bridge, getPlatformInfo, pageFunction } from '@/shell/bridge'
import { RecordState } from '../media/recordings'
import { appStore } from '../store'

/** Milliseconds that the phone's recorder needs after a start or a pause. */
const settling = 800

const { recordController: recorder, updateRecordTimer } = appStore

/** Where the clock stood before the last start. */
let before = 0

const stopClock = () => clearInterval(recorder.timerObj ?? undefined)

/** When the running clock stood at zero. */
let zero = 0

/** While the phone's screen is dark its ticks are rare, and the recording goes on. */
const tick = () => updateRecordTimer({ timer: Math.round((Date.now() - zero) / 1000) })

function startClock() {
  stopClock()
  zero = Date.now() - recorder.timer * 1000
  updateRecordTimer({ timerObj: setInterval(tick, 1000) })
}

function reset() {
  stopClock()
  before = 0
  updateRecordTimer({ timer: 0, recordStatus: false })
}

/**
 * Drives the phone's recorder, which only Android has. The clock and the answers of the phone outlive the screen:
 * the recording goes on, and a call may interrupt it, while the form lies on top.
 */
export function useRecorder() {
  /** The phone has not yet settled after the last start or pause. */
  const notReady = ref(false)
  let readyTime: ReturnType<typeof setTimeout> | undefined

  function ask(moveClock: () => void, tell: () => void) {
    clearTimeout(readyTime)
    notReady.value = true
    if (!getPlatformInfo()) return
    moveClock()
    tell()
  }
  function start() {
    before = recorder.timer
    ask(startClock, bridge.startRecord)
  }
  function pause() {
    // A call may interrupt the recording before the next tick.
    if (recorder.recordStatus) tick()
    ask(stopClock, bridge.pauseRecord)
  }

  function confirmed(recordStatus: boolean) {
    updateRecordTimer({ recordStatus })
    clearTimeout(readyTime)
    readyTime = setTimeout(() => (notReady.value = false), settling)
  }

  /** The clock must not tell of a recording that isn't being made, nor rest while one is. */
  function refused(state: number) {
    notReady.value = false
    if (recorder.recordStatus) return startClock()
    stopClock()
    if (state === RecordState.started) updateRecordTimer({ timer: before })
  }

  function answered(state: number, ok: boolean) {
    const breaksOff = ok ? state === RecordState.interrupted : state === RecordState.running
    if (state === RecordState.started || state === RecordState.paused) {
      if (ok) confirmed(state === RecordState.started)
      else refused(state)
    } else if (state === RecordState.discarded && ok) reset()
    else if (breaksOff && recorder.timerObj) pause()
  }

  pageFunction('getRecordState', answered, 'stay')

  return {
    recorder,
    notReady,
    pause,
    toggle() {
      if (notReady.value) return
      if (recorder.recordStatus) pause()
      else start()
    },
    discard: () => bridge.cancelRecord(),
    /** The phone answers with the file. */
    complete() {
      reset()
      bridge.completeRecord()
    },
  }
}
