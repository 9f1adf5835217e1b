import { $api } from '@/shell/http'
import { session } from '@/shell/session'
import type { CodeQuery } from '../codes'
import type { ResourceItem } from '../resource'
import { cutTestFields, type CutTestState } from './devicesCutTest'
import type { WorkOrderInfo } from './orderRecord'

/** What the services have said about the code that was entered for a piece. */
export interface CodeFindings {
  /** The device may be moved to the device platform. */
  isTurnPlatform?: boolean
  /** On a SIM card: the card number that the servers know for the device of the same group. */
  newSimMaterialNo?: string | null
}

/** What the forms work out for a piece. It is kept in the order's record and posted with it. */
export interface DeviceWork extends CodeFindings, CutTestState {
  codeQueryModel?: CodeQuery
  /** The materials that may stand in for the planned one. */
  replaceIds?: string[]
  replaceNames?: string | null
  installTypeList?: InstallLocation[]
  /** The piece's reference files. */
  referenceImg?: ResourceItem[]
  /** The piece's other files. */
  resourceInfo?: ResourceItem[]
}

/** The fields that the forms fill by themselves: a change of them is no unsaved work. */
export const deviceWorkFields: (keyof DeviceWork)[] = [
  'isTurnPlatform',
  'newSimMaterialNo',
  'codeQueryModel',
  'replaceIds',
  'replaceNames',
  'installTypeList',
  'referenceImg',
  'resourceInfo',
  ...cutTestFields,
]

/** A place in the car where devices of one type may be fitted. */
export interface InstallLocation {
  id?: string | null
  locationId?: string | null
  locationName: string
  materialTypeCode?: string | null
  text?: string
}

/** The install form spells `CustomerId` with a capital, the other screens don't. */
export async function getInstallLocations(
  client: { customerId?: string | null } | { CustomerId?: string | null },
  materialTypeCodes: (string | null | undefined)[],
): Promise<InstallLocation[]> {
  const body = { ...client, materialTypeCodes }
  const found = await $api.post<InstallLocation[] | null>('Configuration/GetRuleByLocation', body)
  return (found ?? []).map((location) => ({ ...location, text: location.locationName }))
}

/** The materials that a client accepts in place of the one with the id `MaterialId`. */
export interface Substitutes {
  MaterialId?: string | null
  ReplaceIds?: string[] | null
  ReplaceNames?: string | null
}

/** Undefined when the mall's reply is empty or reports an error. */
export async function getSubstitutes(
  CustId: string | undefined | null,
  MaterielIds: (string | null | undefined)[],
) {
  const reply = await $api.post<{ HasErrors?: boolean | null; Data?: Substitutes[] | null } | null>(
    `${config.MALLCENTER_BASEURL}OutInterface/GetReplaceMaterialByIds`,
    { CustId, MaterielIds },
    config.MALLCENTER_APPKEY,
  )
  return reply && !reply.HasErrors ? (reply.Data ?? []) : undefined
}

interface Property {
  propId?: string | null
  propName?: string | null
}

export interface Material {
  materialSpec?: string | null
  materialProperties?: (Property & { subDivisions?: Property[] | null })[] | null
}

export const getMaterialInfo = (materialId: string) =>
  $api.get<Material | null>(`${config.PRODUCTCENTER_BASEURL}v1/material/${encodeURIComponent(materialId)}`)

export interface Brand {
  brandId: string
  brandCode: string
  brandName: string
}

/** The brands in which a settlement unit gets a product. */
export const getBrands = (CustSettleId: string, coopProductId: string) =>
  $api.post<Brand[] | null>('ProductCooperation/GetBrandNameByModel', { CustSettleId, coopProductId })

/** The number of the card that sits in a device. */
export const getSimInfo = (workOrderId: string, imei: string) =>
  $api.post<{ code?: string | null } | null>('Common/GetSimInfo', { workOrderId, imei })

interface PlatformDevice {
  deviceType?: string | null
  deviceNumber: string
}

const platform = (action: string) => `${config.CIRROWAVEMS}v1/changeplatform/${action}`
const platformBody = ({ customerId, custStoreId, custStoreName }: WorkOrderInfo, device: PlatformDevice) => ({
  customerId,
  custStoreId,
  custStoreName,
  ...device,
  operateAppKey: config.OPERATEAPPKEY,
})

export const mayTurnPlatform = async (order: WorkOrderInfo, device: PlatformDevice) =>
  !!(
    await $api.post<{ data?: boolean | null } | null>(
      platform('turnplatformcondition'),
      platformBody(order, device),
    )
  )?.data

/** "turnplatfrom" is the service's spelling. */
export const turnPlatform = (order: WorkOrderInfo, device: PlatformDevice) =>
  $api.post<unknown>(platform('turnplatfrom'), {
    ...platformBody(order, device),
    userName: session.get('displayName'),
    loginName: session.get('userName'),
  })

interface Equipment {
  equipmentNo?: string | null
  equipmentName?: string | null
  simNo?: string | null
}

/** Tells a client's own system which device and card go into the car. Nobody waits for the answer. */
export const reportEquipment = ({ id, appCode, customerId }: WorkOrderInfo, equipment: Equipment) =>
  void $api
    .post(`${config.CUSTOMERINTERFACE}tabe/new-equipments`, {
      workOrderId: id,
      appCode,
      customerId,
      equipments: [equipment],
    })
    .catch(() => undefined)
