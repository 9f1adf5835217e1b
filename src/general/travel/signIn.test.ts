import { afterEach, expect, test, vi } from 'vitest'
import type { SignIn } from '@/api/general/travel'
import type { LocationRecord } from '@/shell/bridge'
import { askLocation } from '@/shell/bridge/locate'
import { usePosition } from './signIn'

vi.mock('@/shell/bridge/locate')
afterEach(() => vi.useRealTimers())

test('a phone that keeps silent is waited for ten seconds, and may still answer later', async () => {
  vi.useFakeTimers()
  let answer = (_place: LocationRecord) => {}
  vi.mocked(askLocation).mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const signInModel: SignIn = { IMEI: '' }
  const { locating, takePosition } = usePosition(signInModel)
  const taken = takePosition()
  vi.advanceTimersByTime(9_999)
  expect(locating.value).toBe(true)
  vi.advanceTimersByTime(1)
  expect(locating.value).toBe(false)

  answer({ lat: 30.2, lng: 120.1, address: '市心北路', permisson: true })
  await taken
  expect(signInModel.signAddr).toBe('市心北路')
})
