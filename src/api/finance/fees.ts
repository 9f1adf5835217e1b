import { $api } from '@/shell/http'
import { session } from '@/shell/session'
import type { FeeItem, Fields } from './orders'

export type FeeValue = FeeItem['feeValue']

type Distances = Fields<{ reimbursableDistance: number; adjustReimbursableDistance: number }>

/** One field for each fee, named by its code with a small first letter. `workOrderId` and `amount` are no fees. */
type WorkedOutFees = Distances & Record<string, FeeValue>

export type FeeQuery = { workOrderId: string } & Fields<{
  /** The trip mode: 0 in the visitor's own car, 1 otherwise. */
  mode: number
  isNightVisit: number
  proCode: string
  returnDistance: number
}>

/** The fees as they go out with a visit's record. */
export interface FeePart extends Distances {
  workOrderId: string
  returnDistance: null
  remark?: string | null
  /** Null when the order came without a list and the user has not opened its fee sheet. */
  feedetailList: FeeItem[] | null
  amount: number | string
}

export const workOutFees = (query: FeeQuery) =>
  $api.post<WorkedOutFees | null>('FinanceCommon/GetOrderFeeInfoForRecord', query)

export const checkAccommodationPass = (workOrderId: string) =>
  $api.get<unknown>('FinanceCommon/CheckAccommodationPass', { workOrderId })

type TeamMember = Fields<{ userDetail: Fields<{ travelMode: number }> }>

/** The user's record in the visitors' team. A `travelMode` in it fixes his trip mode. */
export async function getOwnTeamRecord(): Promise<TeamMember | undefined> {
  const members = await $api.post<TeamMember[] | null>('UserInfoManage/OutInterface/GetUserByGroups', {
    TeamCodes: [config.TEAMMANAGEMENT_JRTEAMCODES],
    ApplicationId: config.USERCENTER_APPLICATIONID,
    UserId: session.get('userId'),
  })
  return members?.[0]
}
