import { reactive } from 'vue'
import { allowsAnotherVisit, getBoundCustomers } from '@/api/appointments'
import { getDelayLimit } from '@/api/configuration'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { failureToast } from '@/shell/http'
import { install } from '../orderTypes'

const hour = 3_600_000

/** What the order's client has agreed to; asked beside the form, which doesn't wait for it. */
export function useVisitRules({ id, orderType, customerId }: WorkOrderInfo) {
  const rules = reactive({
    latest: undefined as Date | undefined,
    /** The visit stays in its city. */
    bound: false,
    again: false,
  })

  if (orderType === install)
    getDelayLimit(id).then((hours) => {
      if (hours) rules.latest = new Date(Date.now() + hours * hour)
    }, failureToast('获取改约时间设定失败，'))

  // Without an answer the form offers what it offers to most.
  const silent = () => undefined
  getBoundCustomers().then((ids) => (rules.bound = ids.includes(customerId ?? '')), silent)
  allowsAnotherVisit(customerId).then((allowed) => (rules.again = !!allowed), silent)

  return rules
}
