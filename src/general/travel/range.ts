import { SignType, type SignIn } from '@/api/general/travel'

type Range = Pick<SignIn, 'distance' | 'signType' | 'exSignCause' | 'resourcesList'>

/**
 * The fields of an arrival that follow from the distance to the service address; `limit` is in metres, too. Only an
 * arrival beyond the limit keeps its cause and its photos. The distance is rounded to ten metres first, as it is shown.
 */
export function rangeOf(metres: number | undefined, limit: number, before: Range): Range {
  if (metres === undefined)
    return { distance: undefined, signType: undefined, exSignCause: undefined, resourcesList: [] }
  const distance = Math.round(metres / 10) / 100
  return distance > limit / 1000
    ? { distance, signType: SignType.beyond, resourcesList: before.resourcesList ?? [] }
    : { distance, signType: SignType.within, exSignCause: undefined, resourcesList: undefined }
}
