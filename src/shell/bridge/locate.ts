import { bridge, getPlatformInfo, pageFunction, type LocationRecord } from '.'

type Answer = LocationRecord | undefined

/**
 * Hands over what the phone says of its place, be it a refusal. Android tells at once; an iPhone later, and it may
 * tell again.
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
