import { bridge } from '../bridge'
import { toast } from '../notice'
import { parseJson } from '../util/parseJson'

interface LoginRecord {
  token: string
  userName: string
  displayName: string
  userId: string
  menuItems: string | unknown[]
  appOpenId: string
  serviceProviderCode: string
  isEncryption?: boolean | string
}

/** The fields that a login must have, and the notice for each; only the first that is missing is reported. */
const demanded: [keyof LoginRecord, string][] = [
  ['token', '获取登录认证信息失败'],
  ['userName', '获取用户账号失败'],
  ['displayName', '获取用户姓名失败'],
  ['userId', '获取用户Id失败'],
  ['menuItems', '获取用户菜单失败'],
  ['appOpenId', '获取设备号失败'],
  ['serviceProviderCode', '获取服务商编号失败'],
]

type SessionKey =
  | 'Authorization'
  | 'userName'
  | 'displayName'
  | 'userId'
  | 'appOpenId'
  | 'serviceProviderCode'
  | 'isEncryption'
  | 'menuItems'
  | 'orderTimeStamp'

/** The login, and the servers' token against double submits (`orderTimeStamp`). */
export const session = {
  get: (key: SessionKey) => sessionStorage.getItem(key) ?? '',
  set: (key: SessionKey, value: string) => sessionStorage.setItem(key, value),
}

/** Who waits for the login, in the order of their coming. */
const waiting: (() => void)[] = []
let test: ReturnType<typeof setInterval> | undefined

function goOn() {
  clearInterval(test)
  test = undefined
  // Each on its own: a fault in one must not keep the others waiting.
  for (const callback of waiting.splice(0)) queueMicrotask(callback)
}

/** Stores the record that the phone hands over; an incomplete one is reported, an unreadable one ignored. */
export function acceptLogin(text: string | undefined): void {
  const login = parseJson<Partial<LoginRecord> | null>(text, null)
  if (!login) return
  const missing = demanded.find(([field]) => !login[field])
  if (missing) return toast(missing[1])
  const { token, menuItems, isEncryption, ...named } = login as LoginRecord
  session.set('Authorization', token)
  for (const key of ['userName', 'displayName', 'userId', 'appOpenId', 'serviceProviderCode'] as const)
    session.set(key, named[key])
  session.set('isEncryption', String(isEncryption))
  session.set('menuItems', typeof menuItems === 'string' ? menuItems : JSON.stringify(menuItems))
  goOn()
}

const awaited: SessionKey[] = [
  'Authorization',
  'userName',
  'displayName',
  'userId',
  'appOpenId',
  'serviceProviderCode',
]

const isLoggedIn = () => awaited.every((key) => session.get(key))

/**
 * Deletes the stored login: even if the phone hands over none now, no request may leave in the name of an earlier user.
 */
export function forgetLogin(): void {
  for (const key of [...awaited, 'isEncryption', 'menuItems']) sessionStorage.removeItem(key)
}

/**
 * Calls back once the login is there: at once when it is, else as soon as the phone has handed it over or written it into
 * the session by itself.
 */
export function getLoginInfo(callback: () => void): void {
  if (isLoggedIn()) return callback()
  waiting.push(callback)
  test ??= setInterval(() => isLoggedIn() && goOn(), 300)
}

/** Tells the phone that the servers have ended the session, so that the user can log in again. */
export const noticeHopLogin = () => bridge.noticeHopLogin()
