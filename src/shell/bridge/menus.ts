import { preloadable } from '../http/preloadable'
import { textOrValue } from '../util/parseJson'
import { bridge, getPlatformInfo, pageFunction, type Menu } from '.'

/**
 * The user's menus for general business. An iPhone sends them unasked; a call without menus is ignored, since they may
 * still come.
 */
export const getBaseMenus = preloadable(
  () =>
    new Promise<Menu[] | undefined>((resolve) => {
      if (getPlatformInfo()) return resolve(bridge.getBaseMenuItems())
      pageFunction('getBaseMenuItems', (menus) => menus?.length && resolve(menus), 'stay')
    }),
)

/** Milliseconds to wait for an iPhone's menus: when the user has none, it doesn't call at all. */
const patience = 500

let received: Menu[] | undefined

/** The menus for vehicle affairs that the phone has handed over last. */
export const vehicleMenus = () => received

/** Resolves once the menus for vehicle affairs are there, or the wait for them is over. */
export const listenForVehicleMenus = preloadable(
  () =>
    new Promise<void>((resolve) => {
      // "null" stands for a user without menus.
      const take = (given?: Menu[] | null) =>
        resolve(void (received = given === null ? [] : Array.isArray(given) ? given : undefined))
      if (getPlatformInfo()) return take(textOrValue(bridge.getVehicleMenuItems()))
      pageFunction('getVehicleMenuItems', take, 'stay')
      setTimeout(resolve, received ? 0 : patience)
    }),
)
