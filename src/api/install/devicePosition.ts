import { $api } from '@/shell/http'

export interface PositionQuery {
  workOrderId: string
  brandCode?: string
  materialNo?: string | null
  materialTypeCode?: string
  /** Marks the devices of one client; the screens spell it in two ways. */
  isQnOrDsc?: 1
  IsQnOrDsc?: 1
}

export interface DevicePosition {
  success?: boolean
  /** 2 and 4 come with an address to read. */
  resultType?: number
  address?: string
  lat?: number
  lng?: number
  gpsTimeStamp?: string
}

/** Where a fitted device says that it is. */
export const checkDevicePosition = (query: PositionQuery) =>
  $api.post<DevicePosition | null>('Common/CommonCheckPosition', query)
