import { preloadable } from '../http/preloadable'
import { bridge, callAndWait } from '.'

/** The user's menus for general business. An iPhone brings them unasked, once the page has a function for them. */
export const getBaseMenus = preloadable(() =>
  callAndWait(() => bridge.getBaseMenuItems(), 'getBaseMenuItems'),
)
