import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { allFailures, firstFailure } from './checks'
import { latest } from '../util/latest'
import { pageFunction } from '../bridge'
import { usePoll } from './timers'
import { useLookup } from './useLookup'

describe('checks', () => {
  const seen: string[] = []
  const check = (text: string, fails: boolean, when?: boolean) => ({
    when: when === undefined ? undefined : () => when,
    fails: async () => (seen.push(text), fails),
    text,
  })
  beforeEach(() => void (seen.length = 0))

  it('stops at the first failure, or looks at all and keeps the last text', async () => {
    const rules = [
      check('a', false),
      check('b', true, false),
      check('c', true),
      check('d', true),
      check('e', false),
    ]
    expect(await firstFailure(rules)).toBe('c')
    expect(seen).toEqual(['a', 'c'])
    expect(await allFailures(rules)).toBe('d')
    expect(await firstFailure([check('a', false)])).toBeUndefined()
  })
})

describe('latest', () => {
  it('drops answers that were overtaken or forgotten', async () => {
    const answers: ((text: string) => void)[] = []
    const find = latest((_text: string) => new Promise<string>((resolve) => answers.push(resolve)))
    const shown: string[] = []
    for (const text of ['旧', '新']) void find(text).then((answer) => shown.push(answer))
    answers[1]!('新')
    answers[0]!('旧')
    await new Promise((resolve) => setTimeout(resolve))
    void find('晚').then((answer) => shown.push(answer))
    find.forget()
    answers[2]!('晚')
    await new Promise((resolve) => setTimeout(resolve))
    expect(shown).toEqual(['新'])
  })
})

describe('useLookup', () => {
  it('ends with nothing when its answer comes after another choice', async () => {
    let choice = '甲'
    const lookup = useLookup(
      async () => `${choice}的仓库`,
      '',
      () => choice,
    )
    await lookup.load()
    const late = lookup.load()
    choice = '乙'
    expect([await late, lookup.answer, lookup.loading]).toEqual([undefined, '甲的仓库', false])
    expect([await lookup.load(), lookup.loading]).toEqual(['乙的仓库', false])
  })
})

describe('usePoll', () => {
  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())

  it('asks until the answer is there, one question at a time, and survives failures', async () => {
    const answers = [false, new Error('网络'), true]
    const ask = vi.fn(async () => {
      const answer = answers.shift()
      if (answer instanceof Error) throw answer
      return answer
    })
    const poll = usePoll(ask, 5000)
    poll.start()
    poll.start()
    await vi.advanceTimersByTimeAsync(60_000)
    expect(ask).toHaveBeenCalledTimes(3)
    expect(poll.isRunning()).toBe(false)
  })
})

describe('pageFunction', () => {
  const phone = globalThis as unknown as Record<string, ((...args: unknown[]) => void) | undefined>

  it('answers once, to the one who asked last, and clears only its own', () => {
    const first = vi.fn()
    const second = vi.fn()
    const release = pageFunction('getScanResult', first, 'once')
    pageFunction('getScanResult', second, 'once')
    release()
    phone.getScanResult?.('860001')
    phone.getScanResult?.('860002')
    expect(first).not.toHaveBeenCalled()
    expect(second.mock.calls).toEqual([['860001']])
  })

  it('reads records as text or value, and leaves plain texts alone', () => {
    const taken = vi.fn()
    pageFunction('getNativeDeliveryData', taken, 'stay')
    phone.getNativeDeliveryData?.('{"id":"1"}')
    phone.getNativeDeliveryData?.({ id: '2' })
    phone.getNativeDeliveryData?.('<html>')
    pageFunction('getUploadImgUrl', taken, 'stay')
    phone.getUploadImgUrl?.('a.jpg,b.jpg')
    phone.getUploadImgUrl?.('[{"fileUrl":"a.jpg"}]')
    expect(taken.mock.calls.flat()).toEqual([
      { id: '1' },
      { id: '2' },
      undefined,
      'a.jpg,b.jpg',
      [{ fileUrl: 'a.jpg' }],
    ])
  })
})
