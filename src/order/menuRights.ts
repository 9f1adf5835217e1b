import type { Menu } from '@/shell/bridge'
import { textOrValue } from '@/shell/util/parseJson'

/**
 * What the user's menu allows on one page: `may` tells it for a widget by its id, a number or a name. The menu
 * comes as a list or as its JSON text; of several widgets with one id the last counts.
 */
export function useMenuRights(source: unknown, ngUrl: number) {
  const given = textOrValue<Menu[]>(source)
  const menus = Array.isArray(given) ? given : []
  const widgets = menus.filter((menu) => parseInt(menu.NgUrl) === ngUrl).flatMap((menu) => menu.Widgets ?? [])
  const allowed = new Map(widgets.map(({ Id, Authorised }) => [String(Id), Authorised === true]))
  return {
    may: (widgetId: string | number) => allowed.get(String(widgetId)) ?? false,
    /** For what shows unless the menu says otherwise. */
    denies: (widgetId: string) => allowed.get(widgetId) === false,
    listed: allowed.size > 0,
  }
}
