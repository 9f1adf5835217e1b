import { $api } from '@/shell/http'

/** Requests about devices that are removed from a car: whether they may be, and which warehouse they go to. */

interface Envelope<Data> {
  HasErrors?: boolean
  AllMessages?: string
  Data?: Data | null
}

type DeviceNumbers = (string | null | undefined)[]

const askWarehouses = async <Data>(action: string, body: unknown) =>
  (await $api.post<Envelope<Data> | null>(
    `${config.WAREHOUSECENTER_BASEURL}OutwardInterface/${action}`,
    body,
    config.WAREHOUSECENTER_APPKEY,
  )) ?? {}

/** The warehouse that a member of our staff belongs to. */
export const getServiceWarehouse = (LoginName?: string | null) =>
  askWarehouses<{ WarehouseId: string; WarehouseName: string }>('GetServiceWarehouseByModel', { LoginName })

export interface IssuingWarehouse {
  WareHouseId: string
  WareHouseName: string
}

/** The warehouses that issued the goods of some orders of the mall. */
export const getIssuingWarehouses = (OrderIds: (string | null | undefined)[]) =>
  askWarehouses<IssuingWarehouse[]>('GetOutWarehouseByOrderIds', { OrderIds })

/** False when the warehouses hold old data on one of these devices. */
export const checkOldMaterial = async (numbers: DeviceNumbers) =>
  !!(await askWarehouses<boolean>('CheckOldMaterialExist', numbers)).Data

/** `Data` tells whether the fleet service can do without these devices; if not, `AllMessages` says why. */
export const checkFleet = async (Data: DeviceNumbers) =>
  (await $api.post<Envelope<boolean> | null>(
    `${config.PUBLICCAR_BASEURL}AppInterface/UsableCarCheck`,
    { Data },
    config.PUBLICCAR_APPKEY,
  )) ?? {}
