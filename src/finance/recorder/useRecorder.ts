import { ref } from 'vue'
import { bridge, getPlatformInfo, pageFunction } from '@/shell/bridge'
import { RecordState } from '../media/recordings'
import { appStore } from '../store'

/** Milliseconds that the phone's recorder needs after a start or a pause. */
const settling = 800

const { recordController: recorder, updateRecordTimer } = appStore

/** The clock's seconds before the last start; restored if the phone refuses to record. */
let before = 0

const stopClock = () => clearInterval(recorder.timerObj ?? undefined)

/** The moment from which the running clock counts, in milliseconds. */
let zero = 0

/** Reads the time anew instead of adding a second: timers rarely run while the phone's screen is dark. */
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
 * Drives the phone's recorder, which only Android has. The clock and the handler for the phone's answers stay active
 * after the recorder's screen is left: the recording goes on while the form is open, and a call may interrupt it.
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
    // Brings the clock up to date before it stops: the last tick may be some time ago.
    if (recorder.recordStatus) tick()
    ask(stopClock, bridge.pauseRecord)
  }

  function confirmed(recordStatus: boolean) {
    updateRecordTimer({ recordStatus })
    clearTimeout(readyTime)
    readyTime = setTimeout(() => (notReady.value = false), settling)
  }

  /** The phone has refused to start or pause: the clock must again show what the recorder really does. */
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
    /** The phone answers by calling `getRecordUrl` with the file. */
    complete() {
      reset()
      bridge.completeRecord()
    },
  }
}
