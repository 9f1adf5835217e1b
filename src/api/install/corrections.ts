import { $api } from '@/shell/http'
import type { OrderRecord, ServiceInfo } from './orderRecord'
import { withoutQuery, type ResourceItem } from '../resource'

/** The attachments of one of an order's devices. */
export interface DeviceFiles {
  detailId?: string | null
  materialName?: string | null
  groupCode?: number | string | null
  resourceList?: ResourceItem[] | null
}

/** All attachments of an order, with the VIN that they prove. */
export interface OrderFiles {
  workOrderId: string
  workOrderType?: string | null
  appCode?: string | null
  resourceList?: ResourceItem[] | null
  detailList?: DeviceFiles[] | null
  actualVinNumber?: string | null
  verifyVinNumber?: string | null
}

export const saveService = (service: ServiceInfo) => $api.post<unknown>('OrderCorrect/SaveService', service)

export const saveCheckResults = (order: OrderRecord) =>
  $api.post<unknown>('OrderCorrect/SaveCheckOrderByCorrect', order)

/** "Resouce" is the servers' spelling. */
export const getOrderFiles = (workOrderId: string) =>
  $api.get<OrderFiles | null>('OrderCorrect/GetResouceInfoByCorrect', { workOrderId })

export const saveOrderFiles = (files: OrderFiles) =>
  $api.post<unknown>('OrderCorrect/SaveResourceByCorrect', files)

/** The VIN on a photo, as far as the servers can read it. */
export const readVin = async (photo: ResourceItem, vinNumber?: string | null) =>
  (
    await $api.get<{ vinNumber?: string | null } | null>('InstallOrder/GetImgVinByUrl', {
      imgUrl: withoutQuery(photo.url),
      vinNumber,
    })
  )?.vinNumber

/** The ids of the clients who want to know whether a device was fitted to the right car. */
export const getVinClients = async () =>
  (await $api.get<{ vinCustomerIds?: string[] | null } | null>('InstallOrder/GetVinCheckCustomer'))
    ?.vinCustomerIds ?? []

/** Tells the office that a device seems to be in the wrong car. */
export const reportWrongVin = (workOrderId: string) =>
  $api.get<unknown>('InstallOrder/WechatRoBotMsg', { workOrderId })
