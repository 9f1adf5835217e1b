import type { HandlerTrack, OrderTrack, RecordedTrack } from '@/api/tracks'
import { hasResult, WorkStatus } from '@/api/workStatus'
import { metresBetween, type Place } from './places'

/** Only orders that somebody has accepted, and that are neither closed nor awaiting payment, have a track. */
export const hasTrajectory = ({ workStatus }: OrderTrack) =>
  !!workStatus &&
  workStatus >= WorkStatus.inProgress &&
  workStatus !== WorkStatus.closed &&
  workStatus !== WorkStatus.awaitingPayment

/** The account of the order's handler. With several handlers none is given, since only one track can be shown. */
export const accountOf = (order?: OrderTrack) =>
  order?.operaterList?.length === 1 ? order.operaterList[0]!.operCode : undefined

/** Whether the handler may still be on his way: he no longer is once there is a result. */
export const isUnderway = ({ workStatus }: OrderTrack) => !hasResult(workStatus)

export const destinationOf = ({ destinationLng, destinationLat }: OrderTrack): Place | undefined =>
  destinationLng && destinationLat ? { lng: destinationLng, lat: destinationLat } : undefined

export const positionOf = (handler?: HandlerTrack | null): Place | undefined => {
  const { lng, lat } = handler?.latestLocation ?? {}
  return handler?.status === 0 && lng && lat ? { lng, lat } : undefined
}

/** Where the handler signed that he set off, or that he arrived. A sign whose place is unknown counts, too. */
export const signsOf = ({ workSigningList }: OrderTrack, sign: 'setOff' | 'arrived'): (Place | undefined)[] =>
  (workSigningList ?? [])
    .filter(({ signType }) => signType === (sign === 'setOff' ? 0 : 2))
    .map(({ signLng: lng, signLat: lat }) => (lng && lat ? { lng, lat } : undefined))

/** The track: from where the handler set off (the last place first), over the recorded points, to where he arrived. */
export function wayOf(order: OrderTrack, track: RecordedTrack): Place[] {
  const recorded = (track.points ?? []).map(({ longitude, latitude }) => ({ lng: longitude, lat: latitude }))
  return [...signsOf(order, 'setOff').reverse(), ...recorded, ...signsOf(order, 'arrived')].filter(
    (place) => !!place,
  )
}

export const kilometres = (metres: number) => (metres / 1000).toFixed(1)

export const lengthOf = (way: Place[]) =>
  way.reduce((sum, place, index) => sum + (index ? metresBetween(way[index - 1]!, place) : 0), 0)
