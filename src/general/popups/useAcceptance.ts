import { computed } from 'vue'
import {
  acceptChargerOrder,
  acceptGeneralOrder,
  checkCanAccept2,
  getGeneralOrder,
  type AcceptRequest,
  type GeneralOrder,
  type OrderRow,
} from '@/api/general/orders'
import { Provider } from '@/api/providers'
import type { PublishedForm } from '@/components/publishedForm/usePublishedForm'
import { firstFailure } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { session } from '@/shell/session'
import { useAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'

/** The user takes an order from the phone's list. */
export function useAcceptance(row: OrderRow, form: PublishedForm) {
  /** Charging-pile orders have a workflow that moves on by itself. */
  const isCharging = session.get('serviceProviderCode') === Provider.charging
  const operatingInfo = {
    operId: session.get('userId'),
    operCode: session.get('userName'),
    operName: session.get('displayName'),
  }

  const leave = useLeave()
  const isOutdated = ({ workStatus }: GeneralOrder) =>
    isCharging && String(workStatus) !== String(row.workstatus)
  const screen = useScreen({
    load: () => getGeneralOrder(row.id),
    loaded(order) {
      if (isOutdated(order)) leave(closePopup(true, 2000), '检测到工作流状态已更新，即将退出刷新列表')
    },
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
        {
          when: () => isCharging,
          fails: async () => !(await checkCanAccept2(request())),
          text: '工作流状态变更，请返回列表页刷新',
        },
      ]),
    send: () => (isCharging ? acceptChargerOrder : acceptGeneralOrder)(request()),
    then: closePopup(true),
  })

  return {
    operator: `${operatingInfo.operName}(${operatingInfo.operCode})`,
    screen,
    ready: computed(() => !!screen.data && !isOutdated(screen.data)),
    accept,
  }
}
