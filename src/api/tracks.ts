import { $api } from '@/shell/http'

/** What the servers know of the way to an order. */
export interface OrderTrack {
  workStatus?: number | null
  duration?: { totalMinutes?: number | null } | null
  operaterList?: { operCode: string }[] | null
  destinationLng?: number | null
  destinationLat?: number | null
  workSigningList?: TrackSign[] | null
}

interface TrackSign {
  /** 0 set off, 2 arrived. */
  signType: number
  signLng?: number | null
  signLat?: number | null
}

export interface HandlerTrack {
  /** 0 the position is current, 2 outside regular hours, 3 not an order of today. */
  status?: number | null
  latestLocation?: { lng?: number | null; lat?: number | null } | null
  /** 1: logged in on several devices. */
  deviceNum?: number | null
}

export interface RecordedTrack {
  /** Missing when no track was recorded. */
  latestTime?: string | null
  points?: { longitude: number; latitude: number }[] | null
}

export const getOrderTrack = (id: string) =>
  $api.get<OrderTrack | null>('UserTrack/WorkOrderBasicInfo', { id })

export const getHandlerTrack = (account: string, orderId: string) =>
  $api.get<HandlerTrack | null>('UserTrack/OperaterBasicInfo', { account, orderId })

export const getRecordedTrack = (account: string, orderId: string) =>
  $api.get<RecordedTrack | null>('UserTrack/GetHistoricalTrackPoints', { orderId, account })
