import { expect, it, vi } from 'vitest'
import { acceptLogin } from '../session'
import { announcePopup } from './delivery'

vi.mock('../notice', () => ({ toast: vi.fn() }))

const page = globalThis as unknown as {
  getNativeDeliveryData: (row?: unknown) => void
  NativePopInterface: { pageLoaded(): void }
}
const fields = ['token', 'userName', 'displayName', 'userId', 'menuItems', 'appOpenId', 'serviceProviderCode']

it('announces after the login, keeps the row for a late listener, and passes over what is no row', async () => {
  // This phone answers within the call.
  let deliveries = 0
  page.NativePopInterface = { pageLoaded: () => page.getNativeDeliveryData(`{"id":"${++deliveries}"}`) }

  announcePopup().end()
  const delivery = announcePopup()
  expect(deliveries).toBe(0)
  acceptLogin(JSON.stringify(Object.fromEntries(fields.map((name) => [name, 'x']))))
  await vi.waitFor(() => expect(deliveries).toBe(1))

  const taken: object[] = []
  delivery.listen((row) => taken.push(row))
  for (const given of ['', '<html>', undefined, null, { id: 'later' }]) page.getNativeDeliveryData(given)
  expect(taken).toEqual([{ id: '1' }, { id: 'later' }])
})
