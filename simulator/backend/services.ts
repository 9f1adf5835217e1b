import type { Settings } from '../../build/settings'

/**
 * The services by their name in the address. A request must send the value of one of the listed settings as header
 * "appKey"; a service without any needs no key. `order` is the main API.
 */
export const appKeys = {
  order: [],
  archive: [],
  client: [],
  customer: ['CUSTOMERCENTER_APPKEY'],
  data: [],
  device: [],
  fleet: ['PUBLICCAR_APPKEY'],
  mall: ['MALLCENTER_APPKEY', 'MALLCENTER_APPKEYTRVL'],
  policy: [],
  positioning: ['ZUPHELPER_APPKEY'],
  product: [],
  rule: [],
  sim: ['SIMCENTER_APPKEY'],
  user: ['USERCENTER_APPKEY'],
  vehicle: [],
  warehouse: ['WAREHOUSECENTER_APPKEY'],
} satisfies Record<string, (keyof Settings)[]>

export type ServiceName = keyof typeof appKeys
