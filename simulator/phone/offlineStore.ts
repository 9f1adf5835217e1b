import { unitProperties } from '../shared/unitProperties'
import type { Phone } from './handle'

const key = () => `offlineOrders:${new URLSearchParams(location.search).get('token')}`

/** The finance orders that earlier pages have stored. */
export const keptOrders = () => JSON.parse(localStorage.getItem(key()) ?? '{}') as Record<string, string>

export const keepOrders = ({ offline }: Phone) => localStorage.setItem(key(), JSON.stringify(offline))

const openOrder = () => location.hash.split('?')[0]!.split('/').pop()!

/** The stored copy of the open order, which the phone sends to the result screen. Only Android stores orders. */
export function storedOrder({ offline, config }: Phone): unknown {
  const text = config.platform === 'android' && offline[openOrder()]
  return text ? JSON.parse(text) : 'noOffline'
}

export const offlineAnswers = (phone: Phone) => ({
  getFinOrderInfo: (id: string) => phone.offline[id] ?? null,
  saveFinOrderInfo(id: string, order: string) {
    if (phone.storeIsFull) return false
    phone.offline[id] = order
    keepOrders(phone)
    return true
  },
  confirmUpdateSucceed() {
    delete phone.offline[openOrder()]
    keepOrders(phone)
  },
  getUnitProperties: () => JSON.stringify(unitProperties),
})
