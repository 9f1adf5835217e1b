import { SignType, type SignIn } from '@/api/general/travel'

type Range = Pick<SignIn, 'distance' | 'signType' | 'exSignCause' | 'resourcesList'>

/**
 * What the way to the service address makes of an arrival; `limit` is in metres too. Only one from afar has a cause
 * and photos. The distance counts as it is shown: to ten metres.
 */
export function rangeOf(metres: number | undefined, limit: number, before: Range): Range {
  if (metres === undefined)
    return { distance: undefined, signType: undefined, exSignCause: undefined, resourcesList: [] }
  const distance = Math.round(metres / 10) / 100
  return distance > limit / 1000
    ? { distance, signType: SignType.beyond, resourcesList: before.resourcesList ?? [] }
    : { distance, signType: SignType.within, exSignCause: undefined, resourcesList: undefined }
}
