import {
  getOilCutTestStatus,
  OilElectricStatus,
  sendCutCommand,
  type CutTestState,
  type TestedDevice,
} from '@/api/install/devicesCutTest'
import { failureToast } from '@/shell/http'
import { usePoll } from '@/shell/screen/timers'
import { isUntested, statusOf } from './cutStatus'

const secondsToWait = 60
const askEvery = 5000

/**
 * The cut test of one device with one SIM card: sends the commands and polls for the device's answers. The timers are
 * kept here because the row is sent to the servers. After `end()` no late answer changes the row.
 */
export function createRun(device: CutTestState, numbers: TestedDevice) {
  let ended = false
  /** The status before the last command: the server repeats it until the device has answered. */
  let known: OilElectricStatus = OilElectricStatus.Default
  let waiting: { until: number; before: CutTestState } | undefined
  /** The latest question about the status, which never fails. */
  let question: Promise<unknown> | undefined

  const countdown = usePoll(() => {
    device.second = Math.round(((waiting?.until ?? 0) - Date.now()) / 1000)
    if (device.second <= 0) stopWaiting()
  }, 1000)

  function stopWaiting() {
    countdown.stop()
    if (waiting) Object.assign(device, waiting.before, { second: secondsToWait })
    waiting = undefined
  }

  /** Goes on after the countdown has run out, so that a late answer still counts. */
  const poll = usePoll(
    async () => {
      const askedAt = known
      const reply = getOilCutTestStatus(numbers).catch((failure: unknown) => {
        if (!ended) failureToast('')(failure)
      })
      question = reply
      const answer = await reply
      if (!answer || ended || askedAt !== known) return false
      device.skipTest = !!answer.skipTest
      if (!answer.status || answer.status === known) return false
      stopWaiting()
      device.oilElectricStatus = answer.status
      device.oilElectricTips = answer.remark
      device.second = secondsToWait
      return true
    },
    askEvery,
    { firstNow: true },
  )

  /** Cuts the car's fuel and ignition, or restores them after they have been cut. */
  async function command() {
    const from = statusOf(device)
    const cuts = isUntested(device)
    waiting = {
      until: Date.now() + secondsToWait * 1000,
      before: { oilElectricStatus: from, oilElectricTips: device.oilElectricTips },
    }
    device.oilElectricStatus = cuts ? OilElectricStatus.OilELoading : OilElectricStatus.RecoveryLoading
    device.oilElectricTips = 'loading'
    device.second = secondsToWait
    countdown.start()
    try {
      await sendCutCommand(cuts ? 'cut' : 'restore', numbers)
      known = from
      if (!ended) poll.start()
    } catch (failure) {
      if (!ended) failureToast('')(failure)
    }
  }

  function end() {
    ended = true
    poll.stop()
    stopWaiting()
  }

  return { command, listen: poll.start, answered: () => question, end }
}
