import type { Component } from 'vue'
import type { LocationQueryRaw, RouteLocationRaw, RouteMap } from 'vue-router'
import type { Opening, TextQuery } from './opening'

/** The name of a row in one of the lines' tables. */
export type RouteName = keyof RouteMap

/** The way to an order's screen whose name is looked up; the router's own types take only a name that is spelt out. */
export const orderRoute = (name: RouteName, id: string, query?: LocationQueryRaw) =>
  ({ name, params: { id }, query }) as RouteLocationRaw

export type LazyScreen = () => Promise<{ default: Component }>

/** Sends what a screen will ask first, through `preloadable` requests, while its scripts are still on their way. */
export type FirstRequests = (opening: Opening) => unknown

interface PopupOptions {
  /** Another screen may open this one, with the row in the query; the phone is then not asked for one. */
  rowInQuery?: (query: TextQuery) => object | undefined
  /** The phone hears that the page has loaded even then. */
  alwaysAnnounces?: boolean
  /** Every row that the phone delivers starts the screen afresh; otherwise it keeps the one with which it began. */
  restarts?: boolean
  /** Shows its screen also when the phone has no row to deliver. */
  opensEmpty?: boolean
  /** The page announces itself once more for its screen, which begins with the second delivery. */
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
  /** Left out: the page has only the screens that the provider switch gives it. */
  screen?: LazyScreen
}

/** One screen of the app. The phone's lists and menus open exactly these paths. */
export type ScreenRow<Name extends string = string> = Row<Name> & (FullPage | Popup)

/** A line's table. The compiler remembers its names: a link to any other fails the type check. */
export const defineRoutes = <Name extends string>(rows: ScreenRow<Name>[]) => rows

/** For the addresses that only lead to others. */
export const placeholder: LazyScreen = () => import('./Placeholder.vue')
