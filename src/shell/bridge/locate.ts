import { bridge, getPlatformInfo, pageFunction, type LocationRecord } from '.'

type Answer = LocationRecord | undefined

/**
 * Calls `take` with the phone's answer about its location, which may be a refusal. Android answers at once; an iPhone
 * answers later, and may answer several times.
 */
export function askLocation(take: (place: Answer) => void): void {
  if (getPlatformInfo()) return take(bridge.getLocation())
  pageFunction('getLocation', take, 'stay')
  bridge.getLocation()
}

/** Where the user is; nothing when he doesn't let the app know. */
export async function locate(): Promise<Answer> {
  const place = await new Promise<Answer>(askLocation)
  return place?.permisson ? place : undefined
}
