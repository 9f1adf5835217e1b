import type { Component } from 'vue'
import type { LocationQueryRaw, RouteLocationRaw, RouteMap } from 'vue-router'
import type { Opening, TextQuery } from './opening'

/** The name of a row in one of the lines' tables. */
export type RouteName = keyof RouteMap

/** The route to an order's screen whose `name` is a variable: the router's own types accept only a literal name. */
export const orderRoute = (name: RouteName, id: string, query?: LocationQueryRaw) =>
  ({ name, params: { id }, query }) as RouteLocationRaw

export type LazyScreen = () => Promise<{ default: Component }>

/** Sends what a screen will ask first, through `preloadable` requests, while its scripts are still on their way. */
export type FirstRequests = (opening: Opening) => unknown

interface PopupOptions {
  /** Gives the order's row if another screen has put it into the query; the phone is then not asked for one. */
  rowInQuery?: (query: TextQuery) => object | undefined
  /** Tells the phone that the page has loaded even if the row came in the query. */
  alwaysAnnounces?: boolean
  /** Each row that the phone delivers restarts the screen; otherwise the screen keeps its first row. */
  restarts?: boolean
  /** Opens the screen with an empty row if the phone has none to deliver. */
  opensEmpty?: boolean
  /** Tells the phone a second time that the page has loaded, and opens the screen only with the phone's second row. */
  announcesAgain?: boolean
}

interface Row<Name> {
  name: Name
  path: string
  /** Empty: the page keeps its title, or the screen sets its own. */
  title: string
  /** Hands the path's parameters to the screen as properties. */
  props?: boolean
  /** Stays alive, one instance an order, while other screens are shown. */
  keep?: boolean
  first?: FirstRequests
}

interface FullPage {
  popup?: undefined
  screen: LazyScreen
}

interface Popup {
  /** The phone opens it over its list and delivers the order's row, which the screen is given as `row`. */
  popup: true | PopupOptions
  /** Left out: the page shows only the screens that `src/providerSwitch.ts` names for it. */
  screen?: LazyScreen
}

/** One screen of the app. The phone's lists and menus open exactly these paths. */
export type ScreenRow<Name extends string = string> = Row<Name> & (FullPage | Popup)

/**
 * A business line's table of screens. Its names become a type, so a link to a name that is in no table fails the type
 * check.
 */
export const defineRoutes = <Name extends string>(rows: ScreenRow<Name>[]) => rows

/** For addresses that are only the beginning of others, such as `/financial`. */
export const placeholder: LazyScreen = () => import('./Placeholder.vue')
