import { $api } from '@/shell/http'

interface PositionQuery {
  workOrderId: string
  brandCode?: string | null
  materialNo?: string | null
  materialTypeCode?: string | null
  /** Marks the devices of one client; the screens spell it in two ways. */
  isQnOrDsc?: 1
  IsQnOrDsc?: 1
}

export interface DevicePosition {
  success?: boolean | null
  /** 2 and 4 come with an address to read. */
  resultType?: number | null
  address?: string | null
  lat?: number | null
  lng?: number | null
  gpsTimeStamp?: string | null
}

/** Where a fitted device says that it is. */
export const checkDevicePosition = (query: PositionQuery) =>
  $api.post<DevicePosition | null>('Common/CommonCheckPosition', query)
