import { reactive } from 'vue'
import { allowsAnotherVisit, getBoundCustomers } from '@/api/appointments'
import { getDelayLimit } from '@/api/configuration'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { failureToast } from '@/shell/http'
import { install } from '../orderTypes'

const hour = 3_600_000

/** What the client allows when the visit changes. The form doesn't wait for these answers. */
export function useVisitRules({ id, orderType, customerId }: WorkOrderInfo) {
  const rules = reactive({
    latest: undefined as Date | undefined,
    /** The visit may not move to another province or city. */
    bound: false,
    again: false,
  })

  if (orderType === install)
    getDelayLimit(id).then((hours) => {
      if (hours) rules.latest = new Date(Date.now() + hours * hour)
    }, failureToast('获取改约时间设定失败，'))

  // After a failure the defaults above stay, which are right for most clients.
  const silent = () => undefined
  getBoundCustomers().then((ids) => (rules.bound = ids.includes(customerId ?? '')), silent)
  allowsAnotherVisit(customerId).then((allowed) => (rules.again = !!allowed), silent)

  return rules
}
