import { useMenuRights } from '@/order/menuRights'

/** For each right the id of its widget in the user's menu, and the session key that remembers it. */
const keys = {
  dispatch: [1, 'distributeOrderDetail'],
  accept: [2, 'acceptOrderDetail'],
  withdraw: [3, 'undoOrderDetail'],
  assign: [4, 'assignDetail'],
  map: [5, 'mapAuthorityDetail'],
} as const

type Right = keyof typeof keys

export interface DetailRights {
  /** The sections that the user may see, by the names of their widgets. */
  may: (widget: string) => boolean
  holds: (right: Right) => boolean
}

/**
 * What the user may see and do in an order's detail. An action granted once stays granted for as long as the
 * page's session; a user without this menu may dispatch and accept, and sees no section.
 */
export function detailRights(menuItems: string): DetailRights {
  const { may, listed } = useMenuRights(menuItems, 9)
  for (const [widget, key] of Object.values(keys)) if (may(widget)) sessionStorage.setItem(key, 'true')
  const holds = (right: Right) =>
    listed ? sessionStorage.getItem(keys[right][1]) === 'true' : right === 'dispatch' || right === 'accept'
  return { may, holds }
}
