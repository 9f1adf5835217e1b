import type { Menu } from '@/shell/bridge'
import { textOrValue } from '@/shell/util/parseJson'

/**
 * What the user's menu allows on one page, which `ngUrl` names: `may(id)` says whether the widget with this id is
 * allowed. The menu comes as a list or as its JSON text. When an id occurs twice, the last one counts.
 */
export function useMenuRights(source: unknown, ngUrl: number) {
  const given = textOrValue<Menu[]>(source)
  const menus = Array.isArray(given) ? given : []
  const widgets = menus.filter((menu) => parseInt(menu.NgUrl) === ngUrl).flatMap((menu) => menu.Widgets ?? [])
  const allowed = new Map(widgets.map(({ Id, Authorised }) => [String(Id), Authorised === true]))
  return {
    may: (widgetId: string | number) => allowed.get(String(widgetId)) ?? false,
    /** For widgets that are shown unless the menu forbids them. */
    denies: (widgetId: string) => allowed.get(widgetId) === false,
    listed: allowed.size > 0,
  }
}
