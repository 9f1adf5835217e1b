import { unref } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { ApiFailure } from '../http/failure'
import { toast } from '../notice'
import { ignoreSecondTap } from '../router/navigation'
import { backOne, closePage } from './exits'
import { addPendingTask, useScreenState } from './screenState'
import { useLeave } from './useLeave'
import { stopped, tellBeforeSending, useAction, type ActionSteps } from './useAction'

vi.mock('../notice', () => ({ toast: vi.fn() }))
vi.mock('../router/navigation', async (original) => ({
  ...(await original<typeof import('../router/navigation')>()),
  ignoreSecondTap: vi.fn(),
}))
vi.mock('./screenState', async (original) => {
  const real = await original<typeof import('./screenState')>()
  return { ...real, useScreenState: vi.fn(real.useScreenState) }
})
const toasted = () => vi.mocked(toast).mock.calls.map(([text]) => text)

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.mocked(toast).mockClear()
})

const refusal = (text: string) => new ApiFailure('', { status: 400, headers: new Headers(), data: [text] })

describe('useAction', () => {
  it('carries one tap to its end and ignores the others until the page has gone', async () => {
    const leave = vi.fn()
    const send = vi.fn(async () => 'answer')
    const { run, busy } = useAction({ send, done: '成功', then: { wait: 1000, leave } })
    await Promise.all([run(), run()])
    await run()
    expect(send).toHaveBeenCalledTimes(1)
    expect(toasted()).toEqual(['成功'])
    expect(leave).not.toHaveBeenCalled()
    vi.advanceTimersByTime(1000)
    expect(leave).toHaveBeenCalledTimes(1)
    expect(busy.value).toBe(true)
    vi.advanceTimersByTime(5000)
    expect(busy.value).toBe(false)
  })

  it.each<[string, Partial<ActionSteps<[], unknown>>, string[]]>([
    ['a failed check', { checks: () => '请选择' }, ['请选择']],
    ['a question answered no', { confirm: () => false }, []],
    ['an action that stopped itself', { send: () => Promise.reject(stopped) }, []],
    ['a refusal', { send: () => Promise.reject(refusal('状态异常')), failed: '失败,' }, ['失败,状态异常']],
    ['silence from the server', { send: () => Promise.reject(new ApiFailure('')), failed: '失败,' }, []],
  ])('leaves the screen usable after %s', async (_, steps, texts) => {
    const leave = vi.fn()
    const { run, busy } = useAction({ send: () => 1, done: '成功', then: { wait: 0, leave }, ...steps })
    await run()
    vi.runAllTimers()
    expect(toasted()).toEqual(texts)
    expect(leave).not.toHaveBeenCalled()
    expect(busy.value).toBe(false)
  })

  it.each<[string, { covered?: boolean; goesOn?: () => boolean }, string[]]>([
    ['neither asks nor sends', {}, []],
    ['goes on when it began on a covered screen', { covered: true }, ['asked', 'sent']],
    ['goes on when it may', { goesOn: () => true }, ['asked', 'sent']],
  ])('once another screen is shown, %s', async (_, { covered = false, goesOn }, expected) => {
    const screen = useScreenState()
    vi.mocked(useScreenState).mockReturnValueOnce(screen)
    screen.left = covered
    const steps: string[] = []
    const { run } = useAction({
      checks: () => void (screen.left = true),
      confirm: () => !!steps.push('asked'),
      send: () => void steps.push('sent'),
      goesOn,
    })
    await run()
    expect(steps).toEqual(expected)
  })

  it.each([
    ['waits for a photo that the phone hands over during its checks', true, 1],
    ['sends nothing when that photo is refused', false, 0],
  ])('%s', async (_, stored, sent) => {
    const screen = useScreenState()
    vi.mocked(useScreenState).mockReturnValueOnce(screen)
    let answer = (_stored: boolean) => {}
    const photo = new Promise<boolean>((resolve) => (answer = resolve))
    const send = vi.fn()
    const tapped = useAction({ checks: () => addPendingTask(screen, photo), send }).run()
    await vi.advanceTimersByTimeAsync(1000)
    expect(send).not.toHaveBeenCalled()
    answer(stored)
    await tapped
    expect(send).toHaveBeenCalledTimes(sent)
  })

  it('sends nothing when such a photo has been refused before the checks end', async () => {
    const screen = useScreenState()
    vi.mocked(useScreenState).mockReturnValueOnce(screen)
    const send = vi.fn()
    const checks = () => {
      addPendingTask(screen, Promise.resolve(false))
      return new Promise<void>((end) => setTimeout(end, 1000))
    }
    const tapped = useAction({ checks, send }).run()
    await vi.advanceTimersByTimeAsync(1000)
    await tapped
    expect(send).not.toHaveBeenCalled()
  })

  it('first shows what a late answer has taken away, and sends with the next tap', async () => {
    const send = vi.fn()
    const checks = vi.fn().mockImplementationOnce(() => tellBeforeSending('附件要求已更新'))
    const { run } = useAction({ checks, send })
    await run()
    expect(toasted()).toEqual(['附件要求已更新'])
    expect(ignoreSecondTap).toHaveBeenCalledOnce()
    expect(send).not.toHaveBeenCalled()
    await run()
    expect(send).toHaveBeenCalledOnce()
  })

  it.each([
    ['waits while the phone closes the page', closePage(), true],
    ['need not wait for a screen that is about to do the same', backOne(1000), false],
  ])('after the last answer a step back %s', async (_, then, held) => {
    const screen = useScreenState()
    vi.mocked(useScreenState).mockReturnValueOnce(screen)
    await useAction({ send: () => undefined, then }).run()
    expect(screen.held).toBe(held)
  })

  it.each([
    ['are frozen', undefined, true],
    ['stay open if he may go on', () => true, false],
  ])('while it runs, the entries of the user %s', async (_, goesOn, frozen) => {
    const screen = useScreenState()
    vi.mocked(useScreenState).mockReturnValueOnce(screen)
    const tapped = useAction({ send: () => undefined, goesOn }).run()
    expect(screen.frozen).toBe(frozen)
    await tapped
    expect(screen.frozen).toBe(false)
  })

  it('spins only the button that was tapped', async () => {
    const decide = useAction({ send: (_outcome: string) => undefined })
    const buttons = [decide.with('agree'), decide.with('refuse')]
    const tapped = buttons[1]!.run()
    expect(buttons.map(({ running }) => unref(running))).toEqual([false, true])
    await tapped
  })
})

it('leaves once, whatever the lock says, and the action that held it sends nothing', async () => {
  const screen = useScreenState()
  vi.mocked(useScreenState).mockReturnValueOnce(screen).mockReturnValueOnce(screen)
  const send = vi.fn()
  const close = vi.fn()
  const leave = useLeave()
  const { run, busy } = useAction({ send })

  const tapped = run()
  leave({ wait: 1000, leave: close }, '无权操作')
  leave({ wait: 0, leave: close }, '工单已关闭')
  await tapped
  await run()
  vi.advanceTimersByTime(1000)
  expect(toasted()).toEqual(['无权操作'])
  expect(close).toHaveBeenCalledOnce()
  expect(send).not.toHaveBeenCalled()
  expect(busy.value).toBe(true)
})
