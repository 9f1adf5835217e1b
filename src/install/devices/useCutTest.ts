import { getCurrentInstance, onDeactivated, onScopeDispose, watch } from 'vue'
import {
  getCustConfig,
  OilElectricStatus,
  resetCutTest,
  type CutTestState,
  type TestedDevice,
} from '@/api/install/devicesCutTest'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { failureToast } from '@/shell/http'
import { busyNotice, confirmDialog, toast } from '@/shell/notice'
import { wentBack } from '@/shell/router/navigation'
import { pendingTasksDone, useScreenState } from '@/shell/screen/screenState'
import { simOf, type DeviceGroup, type Piece } from '../deviceGroups'
import { hasPassed, isWaiting, overallStatus, owesCutTest, type EditField } from './cutStatus'
import { createRun } from './cutTestRun'
import { hasProperty } from './materials'

type TestedRow = Piece & CutTestState & { materialId?: string | null }

interface CutTestPolicy<Row extends TestedRow> {
  orderId: string
  /** All groups of the screen; their rows are reactive. */
  groups: () => DeviceGroup<Row>[]
  /** The number under which a device or a card is tested. */
  numberOf: (row: Row) => string | null | undefined
  /** Gives a notice when a group can't be tested yet for another reason than a missing device or SIM number. */
  missing?: (group: DeviceGroup<Row>) => string | undefined
  /** The tests go on when the screen is left backwards. */
  runsOn?: boolean
  /** When a device's numbers change, its last status and the server's waiver (`skipTest`) stay. */
  keepsOutcome?: boolean
}

/** The answer of `guard`: nothing is in the way, the user has agreed to reset the tests, or nothing may change. */
export type Guarded = 'free' | 'reset' | 'refused'

export const numbersMissing = '请填写设备号/卡号'

const askToRetest = (message: string) => confirmDialog({ message, confirm: '确定' })

/** The test that proves on site that a device can cut the car's fuel and ignition, for all devices of a screen. */
export function useCutTest<Row extends TestedRow>(policy: CutTestPolicy<Row>) {
  type Group = DeviceGroup<Row>
  const screen = useScreenState()
  const runs = new Map<Row, ReturnType<typeof createRun>>()
  let isWanted: Promise<unknown> = Promise.resolve()

  function numbersOf(group: Group): TestedDevice | undefined {
    const sim = simOf(group)
    const deviceNumber = policy.numberOf(group.device)
    const simNumber = sim && policy.numberOf(sim)
    return deviceNumber && simNumber ? { workOrderId: policy.orderId, deviceNumber, simNumber } : undefined
  }
  const keyOf = (group: Group) => JSON.stringify(numbersOf(group) ?? null)

  function runOf(device: Row, numbers: TestedDevice) {
    if (!runs.has(device)) runs.set(device, createRun(device, numbers))
    return runs.get(device)!
  }

  function endRun(device: Row) {
    runs.get(device)?.end()
    runs.delete(device)
  }

  function forget(device: Row) {
    endRun(device)
    if (device.cutOilE) {
      device.oilElectricStatus = OilElectricStatus.Default
      device.oilElectricTips = '/'
    }
  }

  // A test counts only for the numbers that it was made with, and ends when anything changes or clears them.
  watch(
    () => new Map(policy.groups().map((group) => [group.device, keyOf(group)])),
    (now, before) => {
      for (const [device, key] of now) {
        if (!before.has(device) || before.get(device) === key) continue
        endRun(device)
        if (policy.keepsOutcome) continue
        forget(device)
        device.skipTest &&= false
      }
    },
    { flush: 'sync' },
  )

  function stop() {
    for (const run of runs.values()) run.end()
    runs.clear()
  }
  onScopeDispose(stop, true)
  if (getCurrentInstance() && !policy.runsOn) onDeactivated(() => wentBack() && stop())

  /**
   * The first step of every load: ends what ran for the rows before, and asks whether the client wants the test. If that
   * can't be had, nobody is kept from his work: the order goes without the test.
   */
  function load(order: WorkOrderInfo) {
    stop()
    isWanted = getCustConfig(order).catch(failureToast(''))
  }

  /**
   * Decides whether a device takes the test, which is then both offered and required. A device without a SIM card never
   * does, since the command is sent through the card. `applies`: false when the screen rules the test out.
   */
  async function prepare(group: Group, applies = true) {
    const { device } = group
    const isDue =
      applies &&
      !!simOf(group) &&
      !!(await isWanted) &&
      (await hasProperty(device.materialId, config.OILELECTRICID, config.CONFIRMCUTOILEID))
    device.oilElectricStatus = OilElectricStatus.Default
    device.cutOilE = isDue
    if (device.cutOilE) {
      device.skipTest = false
      device.oilElectricTips = '/'
    }
  }

  /** Picks up a test that was begun before the screen was opened. */
  function resume(group: Group) {
    const numbers = numbersOf(group)
    if (group.device.cutOilE && numbers) runOf(group.device, numbers).listen()
  }

  /** For a submit: after a load, a passed test is not known before the server has answered. */
  const settled = () => Promise.all([...runs].map(([device, run]) => owesCutTest(device) && run.answered()))

  /** Resets the tests on the server. The numbers are read at once, so the caller may clear them without waiting. */
  function reset(groups: Group[]) {
    for (const group of groups) {
      const numbers = numbersOf(group)
      const asked = keyOf(group)
      if (numbers)
        resetCutTest(numbers).then(() => keyOf(group) === asked && forget(group.device), failureToast(''))
    }
  }

  /** The test's one button: cuts, restores, or starts afresh. */
  async function press(group: Group) {
    // The command needs the numbers of device and card, and a lookup of the card may still be running.
    if (screen.pendingTasks.size) {
      const haveCome = await pendingTasksDone(screen).finally(busyNotice())
      if (!haveCome || screen.left) return
    }
    if (isWaiting(group.device)) return
    const missing = policy.missing?.(group)
    const numbers = numbersOf(group)
    if (missing || !numbers) return toast(missing ?? numbersMissing)
    if (!hasPassed(group.device)) return runOf(group.device, numbers).command()
    if (await askToRetest('重置后需重新测试断油电，是否确定要继续测试？')) reset([group])
  }

  const status = (groups = policy.groups()) => overallStatus(groups.map(({ device }) => device))

  /**
   * To be called before the user changes a field on which the tests of `groups` depend. Refuses while a test is under
   * way; after a passed test it asks whether to reset it. `decidedBy`: the groups whose status counts.
   */
  async function guard(field: EditField, groups = policy.groups(), decidedBy = groups): Promise<Guarded> {
    if (status(decidedBy) === OilElectricStatus.Default) return 'free'
    if (status(decidedBy) !== OilElectricStatus.RecoverySuccess) {
      toast(`当前处于断油电测试过程中，无法修改${field}`)
      return 'refused'
    }
    if (!(await askToRetest('修改后需重新测试断油电，是否确定要继续修改？'))) return 'refused'
    reset(groups)
    return 'reset'
  }

  return { load, prepare, resume, settled, press, reset, guard, status, stop }
}

export type CutTest<Row extends TestedRow> = ReturnType<typeof useCutTest<Row>>
