import { preloadChargingDetail } from './api/charging/firstRequests'
import { preloadRoadsideOrder } from './api/general/firstRequests'
import type { OrderRow } from './api/orderRow'
import { Provider } from './api/providers'
import type { FirstRequests, LazyScreen, RouteName, ScreenRow } from './shell/router/screenRow'
import { session } from './shell/session'

/** What a pop-up page shows for an order. */
export interface PopupScreen {
  /** Left out: the page stays empty. */
  screen?: LazyScreen
  /** The screen's properties, where they are not just `{ row }`. */
  given?: (row: OrderRow) => object
  first?: FirstRequests
  /** Tells the phone a second time that the page has loaded, and opens the screen only with the phone's second row. */
  announcesAgain?: boolean
  /** Each row that the phone delivers restarts the screen, whatever the route's row says. */
  restarts?: boolean
}

interface Case extends PopupScreen {
  route: RouteName
  /** Left out: every provider. */
  provider?: string
  when?: (row: OrderRow) => boolean
}

const { roadside, charging } = Provider

const ofType = (code: string) => (row: OrderRow) => row.typeCode === code
/** Compares strictly: a status that comes as text matches no case. */
const atStatus = (status: number) => (row: OrderRow) => row.workstatus === status
const idOnly = ({ id }: OrderRow) => ({ id })

const roadsideOrder = { provider: roadside, given: idOnly, first: preloadRoadsideOrder }

const afterSaleResult = () => import('./charging/afterSale/AfterSaleResult.vue')
const inspection = {
  route: 'qualityInspection',
  provider: charging,
  given: (row: OrderRow) => ({ row, isQuality: true }),
  announcesAgain: true,
  restarts: true,
} as const

/**
 * The pop-up pages that show another screen to some providers, or for some orders. The first case that fits holds;
 * without one, the page shows the screen of its route's row.
 */
const cases: Case[] = [
  // The detail
  {
    ...roadsideOrder,
    route: 'baseOrderDetail',
    screen: () => import('./general/roadside/RoadsideDetail.vue'),
  },
  {
    route: 'baseOrderDetail',
    provider: charging,
    given: idOnly,
    screen: () => import('./charging/detail/ChargingDetail.vue'),
    first: preloadChargingDetail,
  },

  // Acceptance
  { ...roadsideOrder, route: 'takerOrder', screen: () => import('./general/roadside/RoadsideAccept.vue') },

  // The result
  { ...roadsideOrder, route: 'submitResult', screen: () => import('./general/roadside/RoadsideResult.vue') },
  {
    route: 'submitResult',
    provider: charging,
    announcesAgain: true,
    restarts: true,
    screen: afterSaleResult,
  },

  // Creation: an installation, an after-sale order, nothing else
  {
    route: 'createOrder',
    provider: charging,
    when: ofType('9856'),
    screen: () => import('./charging/create/CreateInstallation.vue'),
  },
  {
    route: 'createOrder',
    provider: charging,
    when: ofType('9876'),
    screen: () => import('./charging/create/CreateAfterSale.vue'),
  },
  { route: 'createOrder', provider: charging },

  // Quality inspection: of a survey, an installation, an after-sale result, nothing else
  { ...inspection, when: atStatus(25), screen: () => import('./charging/survey/SurveyResult.vue') },
  { ...inspection, when: atStatus(31), screen: () => import('./charging/install/InstallResult.vue') },
  { ...inspection, when: atStatus(11), screen: afterSaleResult },
]

/** The cases of this page for the user's provider, and last the page's own screen. */
function candidates({ name, screen, first, popup }: ScreenRow): Omit<Case, 'route'>[] {
  const own = session.get('serviceProviderCode')
  const announcesAgain = popup !== true && popup?.announcesAgain
  return [
    ...cases.filter(({ route, provider = own }) => route === name && provider === own),
    { screen, first, announcesAgain },
  ]
}

export const popupScreen = (page: ScreenRow, row: OrderRow): PopupScreen =>
  candidates(page).find(({ when }) => !when || when(row))!

/** The page's screen, if the provider alone decides it; undefined if the order's row has a say. */
export function likelyScreen(page: ScreenRow): LazyScreen | undefined {
  const [{ when, screen }] = candidates(page)
  return when ? undefined : screen
}
