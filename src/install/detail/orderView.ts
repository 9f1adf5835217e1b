import type { CarInfo, FeeInfo, OrderRecord, ServiceInfo, WorkOrderInfo } from '@/api/install/orderRecord'
import type { ResourceItem } from '@/api/resource'
import { clientTraits, type ClientTrait } from '@/order/clientTraits'
import type { DeviceView } from './deviceRows'
import { film, inspection, install, moving, overhaul, partnerTypes, removal } from '../orderTypes'

/** What an order's type changes in its detail. It is the type that the phone gave when it opened the order. */
interface Profile {
  settlementLabel?: string
  /** The detail takes the order's fee items and special remarks into account. */
  knowsFeeItems?: boolean
  /** Which attachments the detail shows; proofs of a payment are not among them. */
  shows?: (resource: ResourceItem) => boolean
}

const ownMaterial: Profile = {
  settlementLabel: '服务费结算方式',
  knowsFeeItems: true,
  shows: ({ sourceType }) => sourceType === 0,
}
const partner: Profile = {
  settlementLabel: '服务费结算方式',
  knowsFeeItems: true,
  shows: ({ sourceType }) => sourceType !== 2,
}
const profiles: Record<string, Profile | undefined> = {
  [install]: {
    settlementLabel: '结算方式',
    knowsFeeItems: true,
    shows: ({ sourceType }) => sourceType !== 11,
  },
  [overhaul]: { settlementLabel: '结算方式' },
  [film]: { settlementLabel: '结算方式' },
  [removal]: ownMaterial,
  [moving]: ownMaterial,
  [inspection]: {},
  ...Object.fromEntries(partnerTypes.map((type) => [type, partner])),
}

/** All that the rows of an order's detail are made from. */
export interface OrderView extends Profile {
  order: OrderRecord
  info: WorkOrderInfo
  car: CarInfo
  service: ServiceInfo
  fee: FeeInfo
  openedAs: string
  traits: Record<ClientTrait, boolean>
  is: (...types: string[]) => boolean
  /** Whether the user may see a section, by the name of its widget. */
  may: (widget: string) => boolean
  locate: DeviceView['locate']
}

export const orderView = (
  order: OrderRecord,
  openedAs: string,
  may: OrderView['may'],
  locate: OrderView['locate'] = () => undefined,
): OrderView => ({
  ...profiles[openedAs],
  order,
  info: order.workOrderInfo,
  car: order.workCarInfo ?? {},
  service: order.workServiceInfo ?? {},
  fee: order.workFeeInfo ?? {},
  openedAs,
  traits: clientTraits(order.workOrderInfo.customerId),
  is: (...types) => types.includes(order.workOrderInfo.orderType),
  may,
  locate,
})

export const attachments = ({ order, shows = () => true }: OrderView) =>
  (order.workResourceInfo ?? []).filter(shows)

/** The values of the client's own fields that have this name. */
export const clientColumns = ({ order }: OrderView, name: string) =>
  (order.custColumnInfo ?? []).filter(({ typeName }) => typeName === name).map(({ value }) => value)
