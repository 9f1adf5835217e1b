import { beforeEach, expect, it, vi } from 'vitest'
import { acceptLogin, getLoginInfo, session } from '.'

const toast = vi.hoisted(() => vi.fn())
vi.mock('../notice', () => ({ toast }))

const login = {
  token: 'T-1',
  userName: 'zhangsan007',
  displayName: '张三',
  userId: 'U1',
  menuItems: [{ NgUrl: '9' }],
  appOpenId: 'P-1',
  serviceProviderCode: '1003',
}

beforeEach(() => {
  sessionStorage.clear()
  toast.mockClear()
})

it.each([
  [{ ...login, token: '', userId: '' }, '获取登录认证信息失败'],
  [{ ...login, menuItems: '' }, '获取用户菜单失败'],
  [{ ...login, appOpenId: undefined }, '获取设备号失败'],
])('stores nothing of an incomplete login and names what is missing first', (record, text) => {
  acceptLogin(JSON.stringify(record))
  expect(toast.mock.calls).toEqual([[text]])
  expect(session.get('userName')).toBe('')
})

it('ignores a login that cannot be read', () => {
  for (const text of [undefined, '', 'null', '{']) acceptLogin(text)
  expect(toast).not.toHaveBeenCalled()
})

it.each([
  [true, 'true'],
  ['true', 'true'],
  [false, 'false'],
])('keeps the login as text (encryption %j)', (isEncryption, stored) => {
  acceptLogin(JSON.stringify({ ...login, isEncryption }))
  expect(session.get('Authorization')).toBe('T-1')
  expect(session.get('menuItems')).toBe('[{"NgUrl":"9"}]')
  expect(session.get('isEncryption')).toBe(stored)
})

it.each([
  ['handed over', () => acceptLogin(JSON.stringify(login))],
  [
    'written into the session',
    () => {
      const { token: Authorization, userName, displayName, userId, appOpenId, serviceProviderCode } = login
      const written = { Authorization, userName, displayName, userId, appOpenId, serviceProviderCode }
      for (const [key, value] of Object.entries(written)) sessionStorage.setItem(key, value)
    },
  ],
])('lets screens wait until the login is %s, each of them once', async (_, arrive) => {
  vi.useFakeTimers()
  const screen = vi.fn()
  getLoginInfo(screen)
  await vi.advanceTimersByTimeAsync(3_000)
  expect(screen).not.toHaveBeenCalled()
  arrive()
  await vi.advanceTimersByTimeAsync(300)
  expect(screen).toHaveBeenCalledOnce()
  vi.useRealTimers()
})
