import { $api } from '@/shell/http'
import type { RegionFields } from '../districts'
import type { DynamicFormData } from '../forms'
import type { ResourceItem } from '../resource'

/** The `signType` of a set-off, and of an arrival within or beyond the allowed distance. */
export const SignType = { setOff: 0, within: 1, beyond: 2 } as const

/** The address of the appointment, which a fitter may correct when he arrives. */
export interface AppointedAddress extends RegionFields {
  installAddress?: string | null
}

/** A set-off or an arrival. `getNavigation` takes it too, filled as far as it is known. */
export interface SignIn {
  workOrderId?: string
  orderType?: string
  /** The phone's id. */
  IMEI: string
  signType?: number
  signLng?: number
  signLat?: number
  signAddr?: string
  /** Of a set-off: where the phone is. Of an arrival: part of a changed address. */
  cityName?: string | null
  /** 1 in one's own car, 2 otherwise */
  tripMode?: number
  /** Kilometres to the service address as the crow flies. */
  distance?: number
  /** Why an arrival is signed from afar. */
  exSignCause?: string
  resourcesList?: ResourceItem[]
  ruleTypeCode?: string | null
  proName?: string | null
  areaName?: string | null
  address?: string | null
  appointment?: AppointedAddress
  dynamicFormData?: DynamicFormData
}

/** The service address, and the way there. */
export interface Navigation {
  address?: string | null
  /** Kilometres */
  navigatDistance?: number | null
  /** Minutes */
  preTimes?: number | null
  locationLng?: number | null
  locationLat?: number | null
}

export const getNavigation = (signIn: SignIn) =>
  $api.post<Navigation | null>('Common/GetAddressNavigatInfo', signIn)

export const signGeneralOrder = (signIn: SignIn) => $api.post<unknown>('GeneralOrderForm/SignIn', signIn)

export const signInstallOrder = (signIn: SignIn) => $api.post<unknown>('Order/VeSignIn', signIn)
