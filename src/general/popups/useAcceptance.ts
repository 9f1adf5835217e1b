import { computed } from 'vue'
import {
  acceptChargerOrder,
  acceptGeneralOrder,
  getGeneralOrder,
  type AcceptRequest,
} from '@/api/general/orders'
import { checkCanAccept2, type OrderRow } from '@/api/orderRow'
import { currentUser } from '@/api/people'
import { Provider } from '@/api/providers'
import type { PublishedForm } from '@/components/publishedForm/usePublishedForm'
import { statusCheck, useStaleStatus } from '@/order/staleStatus'
import { firstFailure } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { session } from '@/shell/session'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'

/** The user takes an order from the phone's list. */
export function useAcceptance(row: OrderRow, form: PublishedForm) {
  /** Charging-pile orders have a workflow that moves on by itself. */
  const isCharging = session.get('serviceProviderCode') === Provider.charging
  const user = currentUser()
  const operatingInfo = { operId: user.id, operCode: user.loginName, operName: user.name }

  const { outdated, compare } = useStaleStatus(row)
  const screen = useScreen({
    load: () => getGeneralOrder(row.id),
    loaded: ({ workStatus }) => isCharging && compare(workStatus),
    failed: '获取工单详情失败，',
  })

  function request(): AcceptRequest {
    const { institutionCode, institutionName, teamCode } = screen.data!
    return {
      operatingInfo,
      distributeType: 1,
      workOrderId: row.id,
      workStatus: row.workstatus,
      orderType: row.ordertype,
      appCode: row.appcode,
      institutionCode,
      institutionName,
      teamCode,
      currentNodeCode: isCharging ? row.currentnodecode : undefined,
      dynamicFormData: form.pack(),
    }
  }

  const accept = useAction({
    checks: () =>
      firstFailure([
        { fails: () => Object.values(operatingInfo).includes(''), text: '请获取接单人信息' },
        form.submitCheck,
        { ...statusCheck(request, checkCanAccept2), when: () => isCharging },
      ]),
    send: () => (isCharging ? acceptChargerOrder : acceptGeneralOrder)(request()),
    then: closePopup(true),
  })

  return {
    operator: `${operatingInfo.operName}(${operatingInfo.operCode})`,
    screen,
    ready: computed(() => !!screen.data && !outdated.value),
    accept,
  }
}
