import type { CarInfo, FeeInfo, OrderRecord, ServiceInfo, WorkOrderInfo } from '@/api/install/orderRecord'
import type { ResourceItem } from '@/api/resource'
import { clientTraits, type ClientTrait } from '@/order/clientTraits'
import type { DeviceView } from './deviceRows'
import { film, inspection, install, moving, overhaul, partnerTypes, removal } from '../orderTypes'

/** What the order's business changes in the detail; the type is the one under which the phone opened it. */
interface Profile {
  settlementLabel?: string
  /** Its fee items and special remarks count. */
  knowsFeeItems?: boolean
  /** Attachments that belong to this screen; others prove a payment. */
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

/** An order with all that its rows ask for. */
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

/** The values that the client keeps under one name. */
export const clientColumns = ({ order }: OrderView, name: string) =>
  (order.custColumnInfo ?? []).filter(({ typeName }) => typeName === name).map(({ value }) => value)
