import type { Component } from 'vue'
import type { OrderRow } from './api/general/orders'
import { Provider } from './api/providers'

export interface PopupScreen {
  route: string
  /** Left out: every provider that has no line of its own. */
  provider?: string
  screen?: () => Promise<{ default: Component }>
  /** What the screen is given of the phone's row; one that announces itself needs nothing. */
  given?: (row: OrderRow) => object
}

const { roadside, charging } = Provider
const whole = (row: OrderRow) => ({ row })

/** Pop-up pages that several business lines share. Which screen they show is up to the user's provider. */
export const popupScreens: PopupScreen[] = [
  { route: 'baseOrderDetail', provider: roadside },
  { route: 'baseOrderDetail', provider: charging },
  { route: 'baseOrderDetail', screen: () => import('./general/detail/GeneralDetail.vue'), given: whole },
  { route: 'takerOrder', provider: roadside },
  { route: 'takerOrder', screen: () => import('./general/popups/AcceptOrder.vue'), given: whole },
  { route: 'submitResult', provider: roadside },
  { route: 'submitResult', provider: charging },
  { route: 'submitResult', screen: () => import('./general/popups/SubmitResult.vue'), given: whole },
]

export const popupScreen = (route: string, provider: string) =>
  popupScreens.find((row) => row.route === route && (row.provider ?? provider) === provider)
