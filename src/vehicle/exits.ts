import { cameFrom } from '@/shell/router/navigation'
import { backOne, closePage } from '@/shell/screen/exits'

/** Back to the errand's detail if the user has just come from there; else the page closes. */
export const backToDetail = (id: string) =>
  cameFrom(`/vehicleBusiness/orderDetail/${id}`) ? backOne() : closePage()
