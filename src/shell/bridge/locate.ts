import { bridge, callAndWait, getPlatformInfo, type LocationRecord } from '.'

/** What the phone says of its place, be it a refusal. Only Android tells at once. */
export const askLocation = async (): Promise<LocationRecord | undefined> =>
  getPlatformInfo() ? bridge.getLocation() : callAndWait(bridge.getLocation, 'getLocation')

/** Where the user is; nothing when he doesn't let the app know. */
export async function locate(): Promise<LocationRecord | undefined> {
  const place = await askLocation()
  return place?.permisson ? place : undefined
}
