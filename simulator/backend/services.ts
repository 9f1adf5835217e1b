import type { Settings } from '../../build/settings'

/**
 * The servers by the name in their address, with the settings whose values open them as header "appKey".
 * One without any is open. `order` is the main API.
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
