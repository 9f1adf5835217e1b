import type { Settings } from '../../../build/settings'
import type { Controller } from '../api'
import { customer } from './customer'
import { data } from './data'
import { device } from './device'
import { mall } from './mall'
import { rule } from './rule'
import { user } from './user'
import { warehouse } from './warehouse'

export interface Service {
  controllers: Controller[]
  /** Settings whose values open the service, as header "appKey"; without them it is open. */
  keys?: (keyof Settings)[]
}

/** The side services by the name in their address, one file each. */
export const services: Record<string, Service> = {
  customer: { controllers: [customer], keys: ['CUSTOMERCENTER_APPKEY'] },
  data: { controllers: [data] },
  device: { controllers: [device] },
  mall: { controllers: [mall], keys: ['MALLCENTER_APPKEY', 'MALLCENTER_APPKEYTRVL'] },
  rule: { controllers: [rule] },
  user: { controllers: [user], keys: ['USERCENTER_APPKEY'] },
  warehouse: { controllers: [warehouse], keys: ['WAREHOUSECENTER_APPKEY'] },
}
