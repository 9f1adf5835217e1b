import { vehicleTeam, type PersonQuery } from '@/api/people'
import type { OrderInfo } from '@/api/vehicle/orders'

/** Asks for the members of the team who serve an order's district. */
export const staffQuery = (info: OrderInfo | null | undefined, orderType?: string | null): PersonQuery => ({
  areaCode: info?.areaCode || info?.cityCode || undefined,
  provider: 0,
  orderType,
  teamCode: vehicleTeam,
})
