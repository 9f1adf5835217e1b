import type { Component } from 'vue'

/** One screen of the app. The phone's lists and menus open exactly these paths. */
export interface ScreenRow {
  name: string
  path: string
  /** Empty: the page keeps its title, or the screen sets its own. */
  title: string
  /** Hands the path's parameters to the screen as properties. */
  props?: boolean
  /** Stays alive, one instance an order, while other screens are shown. */
  keep?: boolean
  screen?: () => Promise<{ default: Component }>
}
