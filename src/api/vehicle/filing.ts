import { $api } from '@/shell/http'
import type { Sparse } from './orders'

/** The `recordObject`: who is on file at a vehicle office for a funder. */
export const FilingObject = { persons: 1, company: 2 } as const

/** The `recordHolderType`: one of our own people, somebody else, or a company. */
export const FilerType = { own: 1, outside: 2, company: 3 } as const

export type Filer = Sparse<{
  id: string | number
  /** A `FilerType` */
  recordHolderType: number
  recordHolderId: string
  recordHolder: string
  recordHolderPhone: string
  recordBusinessLicenseNo: string
  recordCompletionTime: string
  hasRecordTimeLimit: boolean
  recordExpiredTime: string
  isDefault: boolean
}>

export type Filing = Sparse<{
  /** Set where the service refuses; `message` says why. */
  error: unknown
  message: string
  /** Whether the funder can be filed at this office at all. */
  recordEnabled: boolean
  recordObject: number
  regionId: string | number
  funderRecordId: string | number
  funderRecorders: Filer[]
}>

type HandlePlaces = Sparse<{
  handlePlaces: Sparse<{ name: string; value: string | number }>[]
  belongId: string
  funderId: string
}>

/** The offices of a district at which a mortgagee can be filed. */
export const getRecordHandlePlace = (query: Sparse<{ areaCode: string; mortgageName: string }>) =>
  $api.get<Sparse<{ succeeded: boolean; message: string; data: HandlePlaces }> | null>(
    `${config.POLICYHOUSE_BASEURL}Policy/GetRecordHandlePlace`,
    query,
  )

export const getFiling = (
  query: Sparse<{ belongId: string; areaCode: string; handlePlaceCode: string | number; funderId: string }>,
) => $api.get<Filing | null>(`${config.POLICYHOUSE_BASEURL}CapitalRecord/GetCapitalRecordPersonInfo`, query)
