import type { PageFunctionName } from '../../src/shell/bridge/pageFunction'
import type { LocationRecord, Menu, services } from '../../src/shell/bridge/services'

export type ServiceName = keyof typeof services

export interface PhoneCall {
  service: ServiceName
  args: unknown[]
  at: number
}

/** The phone's data and settings; tests and the desk may change them at any time. */
export interface PhoneState {
  /** The login record: fields that replace those of the token's person, or the whole text. Null: it never comes. */
  login: Record<string, unknown> | string | null
  place: LocationRecord
  /** What the user picks next: a number of new files, or files with these names. Null: he cancels. */
  camera: number | string[] | null
  /** The codes that the scanner reads, one a scan; nothing is answered when they have run out. */
  scans: string[]
  clipboard: string
  /** The row of the order that a pop-up page is opened for. */
  row: unknown
  menus: Record<'install' | 'general' | 'vehicle' | 'finance', Menu[]>
  /** Finance orders kept on the phone, as JSON text by order id; later pages find them as they were left. */
  offline: Record<string, string>
  /** The phone refuses to store finance orders. */
  storeIsFull: boolean
  mapMode: number
  /** Milliseconds by which the page's clock is ahead of the machine's; read once, at the opening. */
  clockAhead: number
}

/** `window.phone` in the app's page. */
export interface Phone extends PhoneState {
  config: { token: string; platform: 'android' | 'ios' }
  /** Everything the page has asked of the phone, oldest first. */
  calls: PhoneCall[]
  /** Calls a function of the page; false when the page offers none under that name. */
  answer(name: PageFunctionName, ...args: unknown[]): boolean
  /** Hands the login record to the page, as iOS does once the page has loaded and after each login. */
  logIn(): void
  /** The phone's back button: calls the back function that is set, else steps back or closes the page. */
  back(): void
}

/** The page around the app's frame, when there is one: it acts on the calls and holds the settings. */
export interface Desk {
  preset(): Partial<PhoneState>
  joined(phone: Phone): void
  called(call: PhoneCall): void
  answered(name: PageFunctionName, args: unknown[], heard: boolean): void
  /** The back button was pressed where there is no earlier screen: the page is to be closed. */
  left(): void
}

declare global {
  interface Window {
    phone: Phone
    /** Settings that a test makes before the page loads. */
    phonePreset?: Partial<PhoneState>
    desk?: Desk
  }
}
