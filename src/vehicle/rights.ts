import type { Menu } from '@/shell/bridge'

interface Right {
  ngUrl: number
  /** A menu of this name counts, too, whatever its number. */
  name?: string
  widget: number | string
}

const rights = {
  assignOwn: { ngUrl: 3, name: '全部', widget: 'AssignBtn-myOrder' },
  assignInArea: { ngUrl: 6, name: '我负责区域内的工单', widget: 'AssignBtn-areaOrder' },
  map: { ngUrl: 7, widget: 1 },
  dispatch: { ngUrl: 7, widget: 2 },
  accept: { ngUrl: 7, widget: 3 },
  everyFeedback: { ngUrl: 16, widget: 1 },
} satisfies Record<string, Right>

export type RightName = keyof typeof rights

/** The menus that have a say about a right. */
export function menusAbout(menus: Menu[], right: RightName) {
  const { ngUrl, name }: Right = rights[right]
  return menus.filter(({ NgUrl, Name }) => parseInt(NgUrl) === ngUrl || (name && Name === name))
}

export function grants(menus: Menu[] | undefined, right: RightName): boolean {
  const { widget }: Right = rights[right]
  const isMeant = (id: number | string) => (typeof widget === 'number' ? parseInt(String(id)) : id) === widget
  return menusAbout(menus ?? [], right).some(({ Widgets }) =>
    Widgets?.some(({ Id, Authorised }) => Authorised === true && isMeant(Id)),
  )
}
