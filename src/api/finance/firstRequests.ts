// What this line's screens ask first. Every page loads this file before the framework: keep it small.
import { $api } from '@/shell/http'
import { preloadable } from '@/shell/http/preloadable'
import type { Opening } from '@/shell/router/opening'
import { session } from '@/shell/session'
import type { Role } from '../operators'
import { Provider } from '../providers'
import type { Activity } from '../workflow'
import type { GivenOrder } from './orders'

export const getFinanceOrder = preloadable((id: string) =>
  $api.get<GivenOrder | null>('FinanceCommon/GetOrderById', { id }),
)

export const getFinanceRoles = preloadable(() =>
  $api.get<Role[] | null>('Membership/GetUserRolesByProvider', {
    loginName: session.get('userName'),
    serviceProviderCode: Provider.finance,
  }),
)

/** The log of a before-loan visit is kept under this workflow too. */
export const getFinanceActivities = preloadable((targetEntityId: string) =>
  $api.get<Activity[] | null>('FinanceCommon/GetWorkflowActivities', {
    targetEntityId,
    workflowItemCode: config.WORKFLOWCODE_FINANCIALORDER,
  }),
)

export function preloadDetail({ id }: Opening) {
  void getFinanceRoles.ahead()
  void getFinanceActivities.ahead(id)
  void getFinanceOrder.ahead(id)
}
