import type { PayModeQuery } from '@/api/payment'
import { parseJson } from '@/shell/util/parseJson'
import {
  install,
  moving,
  overhaul,
  partnerInstall,
  partnerMoving,
  partnerOverhaul,
  partnerRemoval,
  removal,
} from '../orderTypes'

const paidBefore = [install, partnerInstall, partnerOverhaul, partnerRemoval, partnerMoving]
const afterSaleTypes: Record<string, number | undefined> = { [removal]: 1, [overhaul]: 2, [moving]: 3 }

export const payModeQuery = (orderType: string, custId: string, isCust: string): PayModeQuery => ({
  custId,
  isBefore: paidBefore.includes(orderType),
  afterSaleType: afterSaleTypes[orderType],
  isCustomer: parseJson<unknown>(isCust, undefined),
})
