import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { getMaterialInfo } from '@/api/install/devices'
import {
  getCustConfig,
  getOilCutTestStatus,
  OilElectricStatus,
  resetCutTest,
  sendCutCommand,
} from '@/api/install/devicesCutTest'
import type { GoodsRow } from '@/api/install/orderRecord'
import { ApiFailure } from '@/shell/http'
import { confirmDialog, toast } from '@/shell/notice'
import { addPendingTask, type ScreenState } from '@/shell/screen/screenState'
import { EditField, owesCutTest } from './cutStatus'
import { useCutTest } from './useCutTest'

vi.mock('@/api/install/devices')
vi.mock('@/api/install/devicesCutTest')
vi.mock('@/shell/notice', () => ({ busyNotice: () => vi.fn(), confirmDialog: vi.fn(), toast: vi.fn() }))

/** The screen that was opened last. */
const opened = vi.hoisted(() => ({ screen: undefined as unknown as ScreenState }))
vi.mock('@/shell/screen/screenState', async (original) => {
  const real = await original<typeof import('@/shell/screen/screenState')>()
  return { ...real, useScreenState: () => (opened.screen = real.useScreenState()) }
})

const { Default, CutSuccess, CutFail, RecoverySuccess, RecoveryFail, OilELoading } = OilElectricStatus
const refusal = new ApiFailure('', { status: 400, headers: new Headers(), data: ['设备离线'] })
const silence = new ApiFailure('')
const cuts = { materialProperties: [{ propId: 'PR0000000125', subDivisions: [{ propId: 'PR0000000126' }] }] }
const answers = (status: OilElectricStatus, more = {}) =>
  vi.mocked(getOilCutTestStatus).mockResolvedValue({ status, ...more })
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

beforeEach(() => {
  vi.resetAllMocks()
  vi.useFakeTimers()
  vi.mocked(getCustConfig).mockResolvedValue(true)
  vi.mocked(getMaterialInfo).mockResolvedValue(cuts)
  vi.mocked(resetCutTest).mockResolvedValue(null)
  answers(Default)
})
afterEach(() => void vi.useRealTimers())

async function screenWith(...statuses: OilElectricStatus[]) {
  const groups = reactive(
    statuses.map((_, place) => ({
      device: { materialId: 'M1', materialNo: `D${place}` } as GoodsRow,
      mates: [
        { materialNo: 'cable' },
        { materialTypeCode: '01020804', materialNo: `S${place}` },
      ] as GoodsRow[],
    })),
  )
  const test = useCutTest<GoodsRow>({ orderId: 'O', groups: () => groups, numberOf: (row) => row.materialNo })
  test.load({ id: 'O', orderType: '0101' })
  for (const [place, group] of groups.entries()) {
    await test.prepare(group)
    group.device.oilElectricStatus = statuses[place]
  }
  return { test, groups, group: groups[0]!, device: groups[0]!.device }
}

it.each([
  ['a client who does not want it', () => vi.mocked(getCustConfig).mockResolvedValue(false)],
  ['a setting that cannot be read', () => vi.mocked(getCustConfig).mockRejectedValue(refusal)],
  ['a setting that stays unanswered', () => vi.mocked(getCustConfig).mockRejectedValue(silence)],
  ['a material that stays unanswered', () => vi.mocked(getMaterialInfo).mockRejectedValue(silence)],
  [
    'a property that is not confirmed',
    () => vi.mocked(getMaterialInfo).mockResolvedValue({ materialProperties: [{ propId: 'PR0000000125' }] }),
  ],
])('no test is owed with %s', async (_, arrange) => {
  arrange()
  expect(owesCutTest((await screenWith(Default)).device)).toBe(false)
})

it('no test is owed by a device without a card', async () => {
  const { test, group, device } = await screenWith(Default)
  group.mates.pop()
  await test.prepare(group)
  expect(owesCutTest(device)).toBe(false)
})

describe('waiting for the device', () => {
  it('takes the status it started from for no answer, and still takes one after the minute', async () => {
    const { test, group, device } = await screenWith(CutFail)
    answers(CutFail, { skipTest: true })
    await test.press(group)
    expect(sendCutCommand).toHaveBeenCalledWith('cut', {
      workOrderId: 'O',
      deviceNumber: 'D0',
      simNumber: 'S0',
    })
    await pass(59)
    expect(device).toMatchObject({ oilElectricStatus: OilELoading, oilElectricTips: 'loading', second: 1 })
    await pass(1)
    expect(device).toMatchObject({ oilElectricStatus: CutFail, oilElectricTips: '/', second: 60 })
    expect(owesCutTest(device)).toBe(false)

    answers(CutSuccess, { remark: '断油电成功' })
    await pass(5)
    expect(device).toMatchObject({ oilElectricStatus: CutSuccess, oilElectricTips: '断油电成功' })
    expect(vi.getTimerCount()).toBe(0)
  })

  it('lets the minute run out after a refused command, without asking', async () => {
    const { test, group, device } = await screenWith(RecoveryFail)
    vi.mocked(sendCutCommand).mockRejectedValue(refusal)
    await test.press(group)
    await test.press(group)
    expect(sendCutCommand).toHaveBeenCalledExactlyOnceWith('restore', expect.anything())
    expect(toast).toHaveBeenCalledWith('设备离线')
    await pass(60)
    expect(device.oilElectricStatus).toBe(RecoveryFail)
    expect(getOilCutTestStatus).not.toHaveBeenCalled()
  })

  it('picks up an earlier test, through failed questions too', async () => {
    const { test, group, device } = await screenWith(Default)
    answers(RecoverySuccess)
    vi.mocked(getOilCutTestStatus).mockRejectedValueOnce(refusal)
    test.resume(group)
    await pass(5)
    expect(toast).toHaveBeenCalledExactlyOnceWith('设备离线')
    expect(device.oilElectricStatus).toBe(RecoverySuccess)
  })

  it('holds up no submit for a device that the servers have excused', async () => {
    const { test, group } = await screenWith(Default)
    answers(Default, { skipTest: true })
    test.resume(group)
    await pass(0)
    vi.mocked(getOilCutTestStatus).mockReturnValue(new Promise(() => undefined))
    await pass(5)
    await test.settled()
  })

  type Screen = Awaited<ReturnType<typeof screenWith>>
  it.each<[string, (screen: Screen) => unknown]>([
    ['its code is cleared', ({ device }) => (device.materialNo = null)],
    ['its card is changed', ({ group }) => (group.mates[1]!.materialNo = 'S9')],
    ['the order is loaded again', ({ test }) => test.load({ id: 'O', orderType: '0101' })],
  ])('ends when %s, and the answer under way is lost', async (_, happen) => {
    const screen = await screenWith(Default)
    vi.mocked(getOilCutTestStatus).mockImplementation(
      () => new Promise((answer) => setTimeout(answer, 3000, { status: RecoverySuccess, skipTest: true })),
    )
    await screen.test.press(screen.group)
    await pass(1)
    await happen(screen)
    await pass(3)
    expect(screen.device).toMatchObject({ oilElectricStatus: Default, oilElectricTips: '/', skipTest: false })
    expect(vi.getTimerCount()).toBe(0)
  })

  it('ends with another number, but leaves status and waiver where the screen keeps them', async () => {
    const { group, device } = await screenWith(CutFail)
    const own = reactive({ device: { ...device }, mates: group.mates })
    const test = useCutTest<GoodsRow>({
      orderId: 'O',
      groups: () => [own],
      numberOf: (row) => row.materialNo,
      keepsOutcome: true,
    })
    answers(CutFail, { skipTest: true })
    await test.press(own)
    await pass(60)
    own.device.materialNo = 'other'
    expect(own.device).toMatchObject({ oilElectricStatus: CutFail, skipTest: true })
    expect(vi.getTimerCount()).toBe(0)
  })

  it.each([
    ['the code has come', true, false, 1],
    ['the code could not be had', false, false, 0],
    ['the user has gone back meanwhile', true, true, 0],
  ])('waits for a code on its way: %s', async (_, comes, leaves, commands) => {
    const { test, group } = await screenWith(Default)
    addPendingTask(opened.screen, new Promise((answer) => setTimeout(answer, 1000, comes)))
    const pressed = test.press(group)
    opened.screen.left = leaves
    await pass(1)
    await pressed
    expect(sendCutCommand).toHaveBeenCalledTimes(commands)
  })

  it('does not begin without a SIM card', async () => {
    const { test, group } = await screenWith(Default)
    group.mates.pop()
    await test.press(group)
    expect(toast).toHaveBeenCalledWith('请填写设备号/卡号')
    expect(sendCutCommand).not.toHaveBeenCalled()
  })
})

describe('the guard of the warehouse', () => {
  it.each([
    [[Default, CutFail], true, 'free', 0],
    [[RecoverySuccess, CutSuccess], true, 'refused', 0],
    [[RecoverySuccess, Default], false, 'refused', 0],
    [[RecoverySuccess, RecoverySuccess], true, 'reset', 2],
  ])('with %j, agreed %s: %s', async (statuses, agrees, outcome, resets) => {
    const { test } = await screenWith(...statuses)
    vi.mocked(confirmDialog).mockResolvedValue(agrees)
    expect(await test.guard(EditField.Warehouse)).toBe(outcome)
    expect(resetCutTest).toHaveBeenCalledTimes(resets)
    const locked = statuses.some((status) => status === CutSuccess)
      ? [['当前处于断油电测试过程中，无法修改出库一级仓']]
      : []
    expect(vi.mocked(toast).mock.calls).toEqual(locked)
  })

  it('leaves a passed test after a failed reset, but never a locked field without a code', async () => {
    const { test, device } = await screenWith(RecoverySuccess)
    vi.mocked(confirmDialog).mockResolvedValue(true)
    vi.mocked(resetCutTest).mockRejectedValue(refusal)
    await test.guard(EditField.Warehouse)
    await pass(0)
    expect(device.oilElectricStatus).toBe(RecoverySuccess)
    device.materialNo = null
    expect(device.oilElectricStatus).toBe(Default)
  })
})
