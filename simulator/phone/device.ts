import { backKeyNames } from '../../src/shell/back/names'
import { services, type Service } from '../../src/shell/bridge/services'
import { answersOf, loginText, ownAnswers } from './answers'
import { install as installFormRenderer } from './formRenderer'
import type { Phone, ServiceName } from './handle'
import { install as installMapLibrary } from './mapLibrary'
import { menus } from './menus'
import './mouse'
import { keepOrders, keptOrders } from './offlineStore'
import { install as installPayData } from './payData'

const agents = {
  android: 'Mozilla/5.0 (Linux; Android 12; Phone) AppleWebKit/537.36 Chrome/96.0 Mobile Safari/537.36',
  ios: 'Mozilla/5.0 (iPhone; CPU iPhone OS 15_0 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148',
}

// A real web view starts with an empty session storage; here, all frames of a browser tab share one.
sessionStorage.clear()

const asked = new URLSearchParams(location.search)
const platform = asked.get('platform') === 'ios' ? 'ios' : 'android'
Object.defineProperty(navigator, 'userAgent', { value: agents[platform] })

const desk = window.parent === window ? undefined : window.parent.desk

const phone: Phone = {
  config: { token: asked.get('token') ?? 'demo.anna', platform },
  calls: [],
  login: {},
  place: {
    lat: 30.1875,
    lng: 120.2103,
    address: '浙江省杭州市滨江区江南大道3688号',
    cityName: '杭州市',
    permisson: true,
  },
  camera: 1,
  scans: ['860000000000051'],
  clipboard: '',
  row: undefined,
  menus,
  offline: keptOrders(),
  storeIsFull: false,
  mapMode: 3,
  clockAhead: 0,
  ...desk?.preset(),
  ...window.phonePreset,
  answer(name, ...args) {
    const slot = (window as unknown as Record<string, unknown>)[name]
    const heard = typeof slot === 'function'
    desk?.answered(name, args, heard)
    if (heard) slot(...args)
    return heard
  },
  logIn: () => void phone.answer('getLoginInfo', loginText(phone)),
  back() {
    const taker = backKeyNames.find((name) => name in window)
    if (taker) phone.answer(taker)
    else if ((history.state as { back?: unknown } | null)?.back) history.back()
    else desk?.left()
  },
}
window.phone = phone
keepOrders(phone)
desk?.joined(phone)

if (phone.clockAhead) {
  const now = () => clock.now() + phone.clockAhead
  const clock = Date
  window.Date = new Proxy(Date, {
    construct: (_, given: [number]) => new clock(...(given.length ? given : ([now()] as [number]))),
    get: (_, name: keyof DateConstructor) => (name === 'now' ? now : clock[name]),
  })
}

const answers = answersOf(phone)

function take(service: ServiceName, args: unknown[]): unknown {
  const call = { service, args, at: Date.now() }
  phone.calls.push(call)
  desk?.called(call)
  return (answers[service] as ((...args: unknown[]) => unknown) | undefined)?.(...args)
}

/** The arguments of a call on iOS: the page sends a single one as it is, several as a list, and none as null. */
const fromIos = (message: unknown) => (message === null ? [] : Array.isArray(message) ? message : [message])

const host = window as unknown as Record<string, Record<string, unknown>>
const handlers: Record<string, { postMessage(message: unknown): void }> = {}

for (const [name, service] of Object.entries(services) as [ServiceName, Service][]) {
  if (platform === 'ios') {
    if (service.ios) handlers[service.ios] = { postMessage: (message) => void take(name, fromIos(message)) }
  } else {
    const [object, method] = service.android.split('.') as [string, string]
    ;(host[object] ??= {})[method] = (...args: unknown[]) => take(name, args)
  }
}
if (platform === 'ios') Object.assign(window, { webkit: { messageHandlers: handlers } })

ownAnswers(phone)
installFormRenderer(window)
installMapLibrary(window)
installPayData()
