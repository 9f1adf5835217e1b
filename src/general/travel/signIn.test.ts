import { afterEach, expect, test, vi } from 'vitest'
import type { SignIn } from '@/api/general/travel'
import { usePosition } from './signIn'

const phone = globalThis as unknown as Record<string, ((place: string) => void) | undefined>
const answer = (address: string) =>
  phone.getLocation?.(JSON.stringify({ lat: 30.2, lng: 120.1, address, permisson: true }))

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('an iPhone that keeps silent is waited for ten seconds, and may still answer later, more than once', () => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { userAgent: '(iPhone; CPU iPhone OS 14_0 like Mac OS X)' })
  const signInModel: SignIn = { IMEI: '' }
  const moved = vi.fn()
  const { locating, locate } = usePosition(signInModel, moved)
  locate()
  vi.advanceTimersByTime(9_999)
  expect(locating.value).toBe(true)
  vi.advanceTimersByTime(1)
  expect(locating.value).toBe(false)

  answer('')
  expect(signInModel.signAddr).toBeUndefined()
  for (const address of ['市心北路', '江南大道']) {
    answer(address)
    expect(signInModel.signAddr).toBe(address)
  }
  expect(moved).toHaveBeenCalledTimes(2)
})
