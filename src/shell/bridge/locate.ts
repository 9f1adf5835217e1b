import { bridge, callAndWait, getPlatformInfo, type LocationRecord } from '.'

/** Where the user is; nothing when he doesn't let the app know. Only Android tells at once. */
export async function locate(): Promise<LocationRecord | undefined> {
  const place = getPlatformInfo()
    ? bridge.getLocation()
    : await callAndWait(bridge.getLocation, 'getLocation')
  return place?.permisson ? place : undefined
}
